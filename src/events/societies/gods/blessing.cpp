/*
 * Carries the common course of the gods' gifts: a derived class supplies Grant and the bonus text,
 * and the base does the icons, notices and dialogs. A timed gift sets its length, grants, counts
 * down and clears its ledger lines in End, while a lasting one finds its old line and adds to it.
 * Texts and pictures are found through keys built from the god's word.
 */
#include "events/societies/gods/blessing.h"

#include "events/engine/event.h"

template const ClassInfo& ClassOf<Events::Blessing>();
template const ClassInfo& ClassOf<Events::TimedBlessing>();
template const ClassInfo& ClassOf<Events::LastingBlessing>();

namespace Events {

const CultContext& Blessing::Cult() const
{
    const CultContext* cult = FindIn(GC().Cults, _god.CultId);
    if (!cult)
        throw std::out_of_range("there is no cult " + std::string(_god.CultId));
    return *cult;
}

std::string Blessing::Key(std::string_view ending) const
{
    // The word may differ from the cult id: Seker has the id "sokar", but his title key is
    // "cult_seker_event_title".
    return std::string("cult_").append(_god.Word).append(ending);
}

std::string Blessing::Title() const
{
    return LM(Key("_event_title"));
}

void Blessing::AddIcon()
{
    UI().AddEffect(
        {.Icon = Cult().IconId(), .Background = "menu_green", .Method = "ShowEffect", .Tooltip = Key("_event_title")});
}

void Blessing::Tell(std::string message)
{
    UI().ShowDialog({.Header = Title(),
                     .Message = std::move(message),
                     .Fresco = _god.Fresco.empty() ? Key("") : std::string(_god.Fresco),
                     .Layout = "left"});
}

void TimedBlessing::Begin()
{
    Duration = Global::WorshipDuration();
    Grant();
    AddIcon();
}

void TimedBlessing::End()
{
    for (const auto& resource : GC().ResourcesContext.Resources())
        if (Line(resource->ID()))
            Global::EventModifierBonusRemove(*this, resource->ID());
    Withdraw();

    // Turns still left mean that a new worship cut this one short, so only the icon goes. When
    // Step has counted down to 0, the player is told that the blessing is over.
    const bool isRenewed = Duration >= 1;
    if (isRenewed)
        UI().DeleteEffect();
    else
        UI().AddNotification(
            {.Icon = Cult().IconId(), .Background = "menu_red", .Tooltip = LM("cult_worship_event_ended", Title())});
}

void TimedBlessing::ShowEffect()
{
    Tell(LM("cult_worship_event_text", LM(Cult().LongDescription()), BonusText(), Duration));
}

void LastingBlessing::Begin()
{
    const std::string gift = Grant();
    UI().AddNotification({.Icon = Cult().IconId(),
                          .Background = "menu_green",
                          .Method = "ShowDialog",
                          .Tooltip = LM("cult_blessed_notification", LM(Cult().Name()), gift)});
}

void LastingBlessing::ShowDialog()
{
    Tell(LM(Cult().LongDescription()) + "\n\n" + BonusText());
}

std::string LastingBlessing::BonusText() const
{
    return Global::GetCultBonusText(Cult().ID(), false);
}

SourceContext& LastingBlessing::LastingLine(std::string_view resourceId)
{
    SourceContext* line = Line(resourceId);
    return line ? *line : AddLine(resourceId, "blessing");
}

void LastingBlessing::AddPerTurn(std::string_view resourceId, float amount)
{
    // Adds to what earlier worships gave: a line at 4 with an amount of 2 becomes 6.
    SourceContext& line = LastingLine(resourceId);
    line.SetProduction(line.Production() + amount);
}

}
