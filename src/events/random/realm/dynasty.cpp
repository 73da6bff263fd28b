/*
 * Gives the realm a randomly drawn dynasty for 8 to 20 turns, during which some resources yield
 * more and others less by a percentage. Begin stores the row number, and the dialog and End look
 * the same row up again through Ruling. Next names this event's own ID as its successor, and the
 * shared PrevRandomDynastyIndex links one run to the following.
 */
#include "core/settings/kept_text.h"
#include "events/engine/event.h"

namespace Events {

namespace {

struct Dynasty {
    std::string Fresco, Icon;
    // Picks the colours only. A good dynasty may still carry losses, as dynasty_eight does with 30
    // percent on army and 10 off culture.
    bool IsGood;
    float Bonus = 0; // percent
    Global::ResourceIds BonusResources{};
    float Loss = 0;
    Global::ResourceIds LostResources{};

    // Fresco is thus also the stem of the text keys: dynasty_great leads to
    // random_event_dynasty_great and, with the suffix, to its description. Renaming a picture
    // means renaming those keys.
    std::string NameId() const { return "random_event_" + Fresco; }
};

// Must stay above Dynasties, whose rows copy it while they are being initialised.
const Global::ResourceIds All{"authority", "production", "luxury", "food", "culture", "army"};

const Dynasty Dynasties[] = {
    {"dynasty_seventh_eight", "icon_crown", false, 0, {}, 5, All},
    {"dynasty_heretics", "icon_maat", false, 0, {}, 20, {"authority"}},
    {"dynasty_eight", "icon_sword", true, 30, {"army"}, 10, {"culture"}},
    {"dynasty_sages", "icon_ankh", true, 30, {"culture"}},
    {"dynasty_priests", "icon_maat", true, 20, {"authority"}, 20, {"culture"}},
    {"dynasty_great", "icon_crown", true, 5, All},
    {"dynasty_builders", "icon_building", true, 20, {"production", "luxury"}},
    {"dynasty_lazy", "icon_offering", false, 0, {}, 10, {"food", "production", "luxury"}},
};

}

/// After the great eras dynasties follow one another without end. Each changes what the realm yields.
class RandomDynasty : public CountedEvent {
public:
    void Begin() override
    {
        Duration = Global::Random(8, 21);
        int& previous = Global::GlobalsEvent().PrevRandomDynastyIndex;
        // Draws again until the row differs from the last one, which needs at least two rows in
        // the table to finish.
        do
            _dynastyIndex = Global::Random(0, std::size(Dynasties));
        while (_dynastyIndex == previous);
        previous = _dynastyIndex;

        const Dynasty& dynasty = Ruling();
        UI().AddEffect({.Icon = dynasty.Icon,
                        .Background = dynasty.IsGood ? "menu_green" : "menu_red",
                        .Method = "ShowDialog",
                        .Tooltip = KeptText::Of("random_event_dynasty_new_rulers", dynasty.NameId())});
        for (const std::string& resourceId : dynasty.BonusResources)
            ChangeByPercentUntilEnd(resourceId, dynasty.Bonus);
        // Losses are stored as positive numbers for the dialog, so the sign is turned here.
        for (const std::string& resourceId : dynasty.LostResources)
            ChangeByPercentUntilEnd(resourceId, -dynasty.Loss);
    }

    void ShowDialog()
    {
        const Dynasty& dynasty = Ruling();
        std::string text = LM(dynasty.NameId() + "_description") + "\n";
        if (!dynasty.BonusResources.empty())
            text += Global::GetIncomePercentPerTurnString(dynasty.Bonus, dynasty.BonusResources);
        if (!dynasty.LostResources.empty())
            text += Global::GetExpensesPerTurnString(dynasty.Loss, dynasty.LostResources, true);
        text += Global::GetTurnsLeftString(Duration);
        UI().ShowDialog({.Header = dynasty.NameId(), .Message = text, .Fresco = dynasty.Fresco});
    }

    void End() override
    {
        const Dynasty& dynasty = Ruling();
        UI().DeleteEffect();
        // The colours are swapped against Begin: the end of a good dynasty is bad news.
        UI().AddNotification({.Icon = dynasty.Icon,
                              .Background = dynasty.IsGood ? "menu_red" : "menu_green",
                              .Tooltip = LM("random_event_dynasty_new_rulers_ended", LM(dynasty.NameId()))});
    }

    std::vector<std::string> Next() override { return {ID}; }

private:
    const Dynasty& Ruling() const { return RowOf(Dynasties, _dynastyIndex); }

    int _dynastyIndex = 0;

    BOOST_DESCRIBE_CLASS(RandomDynasty, (CountedEvent), (ShowDialog), (), (_dynastyIndex))
};

}

template const ClassInfo& ClassOf<Events::RandomDynasty>();
