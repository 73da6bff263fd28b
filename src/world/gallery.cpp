/*
 * Builds the cards of the monument gallery from the tables of concepts and wonders and from what
 * GlobalState remembers of earlier games. GalleryCards loads and sorts the rows, then fills each
 * card in turn. The helpers above it make the texts: TooltipOf tells whether a card is open and,
 * if not, RequirementsOf lists how to build the monument, while DetailsOf picks the longer story.
 * Cards hold copies of their strings, so they outlive the rows.
 */
#include "world/gallery.h"

#include "core/rules/global.h"
#include "core/settings/config.h"
#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "world/gallery_concept.h"
#include "world/wonder.h"

namespace {

/// One card stands for all three pyramids of Giza.
constexpr std::string_view GizaConcept = "Tomb_Menkaure", SunTempleConcept = "Temple_Nyuserre";

/// A way to build that a monument needs to get its picture.
struct ConceptChoice {
    // The last two are localization keys, for the setting and for the option to choose in it.
    std::string_view ConceptId, SettingKey, OptionKey;
};
// A monument may have several rows, and each adds a line in this order: "joser" asks for a form
// and then for a size. One without a row gets the general text.
constexpr ConceptChoice ConceptChoices[] = {
    {"Tomb_Aha", "ui_wonder_settings_form", "ui_wonder_tooltip_mastaba"},
    {"Tomb_Hotepsekhemwy", "ui_wonder_settings_gallery", "ui_wonder_tooltip_single"},
    {"joser", "ui_wonder_settings_form", "ui_wonder_tooltip_step_pyramid"},
    {"joser", "ui_wonder_settings_size", "ui_wonder_tooltip_high"},
    {"Tomb_Sneferu_1", "ui_wonder_settings_form", "ui_wonder_tooltip_right_pyramid"},
    {"Tomb_Sneferu_1", "ui_wonder_settings_size", "ui_wonder_tooltip_high"},
    {"Tomb_Cheops", "ui_wonder_settings_form", "ui_wonder_tooltip_right_pyramid"},
    {"Tomb_Cheops", "ui_wonder_settings_size", "ui_wonder_tooltip_colossal"},
    {GizaConcept, "ui_wonder_settings_form", "ui_wonder_tooltip_right_pyramid"},
    {"Tomb_Unas", "ui_wonder_settings_form", "ui_wonder_tooltip_right_pyramid"},
};

std::string RequirementsOf(const GalleryCard& card)
{
    std::string choices;
    for (const ConceptChoice& choice : ConceptChoices)
        if (choice.ConceptId == card.Id)
            choices += "\n<color=yellow>" + LM(choice.SettingKey) + LocalizationManager::Mark(':')
                       + LM(choice.OptionKey) + "</color>";
    const std::string comma = LocalizationManager::Mark(',');
    // The shared card names all three tombs; its own title stands last, as its id is that of the
    // third.
    if (card.Id == GizaConcept)
        return LM("ui_gallery_locked_concept_requirements_3",
                  LM("wonder_title_Tomb_Cheops") + comma + LM("wonder_title_Tomb_Khafra") + comma + card.Title)
               + choices;
    // The two keys differ in whether a list of choices follows.
    return choices.empty() ? LM("ui_gallery_locked_concept_requirements_2", card.Title)
                           : LM("ui_gallery_locked_concept_requirements", card.Title) + choices;
}

std::string TooltipOf(const GalleryCard& card)
{
    const std::string title =
        "<color=blue>" + (card.Id == GizaConcept ? LM("wonder_giza_tombs_title") : card.Title) + "</color>\n";
    if (card.Unlocked)
        return title + "<color=green>" + LM("ui_gallery_unlocked_concept") + "</color>\n<color=yellow>"
               + LM("ui_gallery_unlocked_concept_hint") + "</color>";
    return title + "<color=red>" + LM("ui_gallery_locked_concept") + "</color>\n" + RequirementsOf(card);
}

std::string DetailsOf(const std::string& id)
{
    // After their first paragraph these two tell what the realm gains.
    const auto story = [](const std::string& text) { return text.substr(0, text.find("\n\n")); };
    // When there is no empty line in the text, find returns npos and substr keeps the whole of it.
    if (id == GizaConcept)
        return story(LM("wonder_giza_tombs_text", 3));
    if (id == SunTempleConcept)
        return story(LM("history_event_nyuserre_pharaoh_text", 0));
    return LM("wonder_completed_text_" + id, 1);
}

}

std::vector<GalleryCard> GalleryCards()
{
    // The rows of the tables are records, and must not become those of a game.
    GameSession aside;
    // Has to stand before the tables are loaded. As it is declared after the session, it is also
    // destroyed before it.
    const GameSession::Scope reading(aside);
    auto concepts = Config::Load<GalleryConcept>("gallery_concepts");
    const auto wonders = Config::Load<Wonder>("wonders");
    // Pairs compare by column first, then by row: column 0, row 5 comes before column 1, row 0.
    std::ranges::sort(concepts, {}, [](const auto& row) { return std::pair(row->Column, row->Row); });

    std::vector<GalleryCard> cards;
    for (const auto& row : concepts) {
        // This reference holds until the next emplace_back, which may move the cards, so it is
        // taken anew for each row.
        GalleryCard& card = cards.emplace_back();
        card.Id = row->Id;
        card.ImageId = row->ImageId;
        card.Title = GalleryConceptContext(row).Title();
        // Asked of GlobalState, not of the row, which comes fresh from the table.
        card.Unlocked = GlobalState::Instance().GetConcept(card.Id);
        // TooltipOf reads Id, Title and Unlocked, so those must be filled before this.
        card.Tooltip = TooltipOf(card);
        // The projection reaches through the pointers to compare ids. Without a match
        // ConceptImageId stays empty.
        if (const auto wonder = std::ranges::find(wonders, card.Id, &Wonder::Id); wonder != wonders.end())
            card.ConceptImageId = (*wonder)->ConceptImageId;
        // The caption is made for locked cards too, with whatever year GlobalState gives for them.
        card.Caption = LM("wonder_concept_title", card.Title, LM("ed03_title"),
                          Global::GetYearString(GlobalState::Instance().GetConceptYear(card.Id)));
        card.Color = row->Color;
        card.Fresco = card.Id == SunTempleConcept ? "priests_offering_sun" : "priests_offering_dead";
        card.Details = "<color=cyan>" + DetailsOf(card.Id) + "</color>";
    }
    return cards;
}
