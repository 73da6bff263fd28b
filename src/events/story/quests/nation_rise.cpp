/*
 * Asks the player for a temple and pays out authority once some city cell carries that task. Begin
 * notes the god picked at the start and sets a countdown that Step lowers; End reads it to decide
 * on the achievement, while the authority is paid either way.
 */
#include "events/engine/event.h"
#include "events/engine/interface/page_buttons.h"
#include "events/story/quests/early_quest.h"

namespace Events {

/// The third quest: the god of the city is to have a temple.
class QuestNationRise : public EarlyQuest {
public:
    void Begin() override
    {
        _turnsToReward = 3;
        // The title stays empty if none of the three bonuses is selected; if several were, the
        // last one in the list would win.
        for (const std::string spirits : {"start_spirits_frendly", "start_spirits_neutral", "start_spirits_evil"})
            if (Global::BonusSelected(spirits))
                _selectedGod = LM(spirits + "_title");
        Introduce("icon_temple", "quest_nation_rise_title");
    }

    void Step() override { --_turnsToReward; }

    bool IsEnded() override { return !GC().City->CellsWithTask(Consts::Builds::Temple).empty(); }

    void End() override
    {
        // Three steps take the counter from 3 to 0, which still earns the achievement; a fourth
        // makes it -1 and forfeits it.
        if (_turnsToReward >= 0)
            RewardAchieve("QUEST_3");
        Resource("authority").Add(RewardBonus);
        Celebrate("quest_nation_rise_completed_title",
                  LM("quest_nation_rise_completed_text", _selectedGod, RewardBonus));
    }

    std::vector<std::string> Next() override { return {"QuestNewChiefdom"}; }

    void ShowDialog() override
    {
        ShowPage("quest_nation_rise_title", LM("quest_nation_rise_text", _selectedGod, RewardBonus),
                 {TargetButton(), HelpButton()});
    }

    void ShowHelp()
    {
        ShowHelpPage("quest_nation_rise_help_title",
                     LM("quest_nation_rise_help_text", LM("quest_nation_rise_help_target")));
    }

    void ShowMeaning() { ShowMeaningPage("quest_nation_rise_info_title", "quest_nation_rise_info_text"); }

private:
    static constexpr int RewardBonus = 10;

    std::string Fresco() const override { return "building_temple"; }

    std::string _selectedGod;
    int _turnsToReward = 0; // in which the temple earns the achievement

    BOOST_DESCRIBE_CLASS(QuestNationRise, (EarlyQuest), (ShowHelp, ShowMeaning), (), (_selectedGod, _turnsToReward))
};

}

template const ClassInfo& ClassOf<Events::QuestNationRise>();
