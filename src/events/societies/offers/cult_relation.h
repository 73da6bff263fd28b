#pragma once

#include "events/engine/game_event.h"

class SocietyContext;

namespace Events {

/// Base of what passes between the player's people and a tribe of the city map.
class BaseCultRelationEvent : public CountedEvent {
public:
    struct Story {
        const char *IconId, *FrescId;
        /// With "_header" and "_text"; an offer also has "_success", "_failure" and "_cancel".
        const char* Key;
        bool NeedsFriend = true;
        bool IsGood = true;
    };

    float PrayCost = 0, PrayBonus = 0;

    bool Good() final { return _story.IsGood; }
    /// Draws the people, and the cell at which the dialog points.
    bool CanWeStart() final;

protected:
    explicit BaseCultRelationEvent(const Story& story) : _story(story) {}

    const Story& Told() const { return _story; }
    /// Null when they are gone.
    SocietyContext* Society() const;
    /// The trial of the union of cultures is about them, or is about to be.
    bool IsSocietyInCultureUnion() const;
    static int GetAssimilationBonus();
    /// Both may be below 0. The second counts only while the quest for settlers runs.
    void AddRelation(float points) const;
    void AddAssimilation(int bonus) const;

    /// The text of the story with that ending, about this people.
    std::string StoryText(const char* ending) const;
    static std::string GetAssimilationBonusString(bool positive, int value);
    /// The icon, the sound, and the dialog of that method.
    void Open(int turns, const char* method);
    /// Adds the button that shows where they live.
    void Tell(std::string header, DialogText message, std::vector<DialogButton> buttons = {});

private:
    Story _story; // not saved
    std::string _society, _cultName, _societyCellId;

    BOOST_DESCRIBE_CLASS(BaseCultRelationEvent, (CountedEvent), (PrayCost, PrayBonus), (),
                         (_society, _cultName, _societyCellId))
};

/// A proposal that goes well or badly as the gods will. The player agrees, refuses, or prays first; three turns of
/// silence are a refusal.
class CultRelationOffer : public BaseCultRelationEvent {
public:
    static constexpr int PrayStep = 10;

    void Begin() final;
    void Step() final;
    void Update() final;
    void End() final;

    void ShowStartDialog();

protected:
    using BaseCultRelationEvent::BaseCultRelationEvent;

    // What success brings, unless the quest for settlers runs
    virtual void FixReward() {}
    virtual std::string RewardText() const = 0;
    virtual void GiveReward() = 0;

private:
    bool IsPrayAvailable() const;
    void OnPray();
    void OnApprove();
    void OnRefuse();

    std::string GetMessage() const;
    std::string GainsText(const char* key) const;
    std::string LossesText(const char* key) const;
    std::string ResultHeader(const char* key) const;

    float _eventSuccessProbability = 0, _relationshipBonus = 0;
    int _assimilationBonus = 0;
    bool _eventIgnored = false; // not answered yet
    bool _endSilently = false;

    BOOST_DESCRIBE_CLASS(CultRelationOffer, (BaseCultRelationEvent), (ShowStartDialog), (),
                         (_eventSuccessProbability, _relationshipBonus, _assimilationBonus, _eventIgnored,
                          _endSilently))
};

/// News of something that has happened already.
class CultRelationNotice : public BaseCultRelationEvent {
public:
    void Begin() final;
    void ShowDialog();

protected:
    using BaseCultRelationEvent::BaseCultRelationEvent;

    virtual void Apply() = 0;
    virtual std::string ChangeText() const = 0;

    BOOST_DESCRIBE_CLASS(CultRelationNotice, (BaseCultRelationEvent), (ShowDialog), (), ())
};

}
