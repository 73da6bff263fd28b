#include "core/game_controller.h"
#include "core/settings/global_state.h"
#include "core/sound/music_player.h"
#include "core/sound/sound_player.h"
#include "events/engine/interface/modal_screens.h"
#include "game_driver.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

/// A sound goes on until the test ends it; every track is half a minute long.
struct Speakers : AudioOutput {
    void PlaySound(std::string_view clip, float volume, bool) override
    {
        // Sounds holds what plays now with its volume, while Started keeps each start in order,
        // even after the sound has ended.
        Sounds[std::string(clip)] = volume;
        Started.emplace_back(clip);
    }
    void SetSoundVolume(std::string_view clip, float volume) override
    {
        // Without this check the assignment would add the clip, and a stopped sound would seem to
        // play again.
        if (IsSoundPlaying(clip))
            Sounds[std::string(clip)] = volume;
    }
    void StopSound(std::string_view clip) override { Sounds.erase(std::string(clip)); }
    bool IsSoundPlaying(std::string_view clip) const override { return Sounds.contains(std::string(clip)); }

    void PlayMusic(std::string_view track, double position) override
    {
        Track = track;
        Position = position;
        ++TrackChanges;
    }
    void SetMusicVolume(float volume) override { Volume = volume; }
    void StopMusic() override { Track.clear(); }
    // The position wraps round at the end, so a track repeats. A length of 0 has to be caught,
    // since the remainder would be no number.
    double MusicPosition() const override { return Length > 0 ? std::fmod(Position, Length) : 0; }
    double MusicLength(std::string_view) const override { return Length; }

    std::map<std::string, float> Sounds;
    std::vector<std::string> Started;
    std::string Track;
    double Position = 0, Length = 30;
    float Volume = 0;
    int TrackChanges = 0;
};

class Listening : public testing::Test {
protected:
    using Names = std::vector<std::string>;
    using Volumes = std::map<std::string, float>;

    Listening()
    {
        // Open dialogs are answered first, as a dialog can hold a track of its own.
        Driver.AnswerAll();
        MusicController::SwitchMusic("city");
        Run(3);
    }
    ~Listening() override { GameDriver::Device().Values.clear(); }

    void Run(float seconds)
    {
        // A 32nd is exact in a float, so the sum has no rounding error. A part of a frame counts
        // as a whole one: 0.1 seconds take four frames, or 0.125 seconds.
        constexpr float Frame = 1.f / 32;
        for (float time = 0; time < seconds; time += Frame) {
            Heard.Position += Frame;
            GameSession::RunFrame(Frame);
            Music.RunFrame(Frame);
            Sounds.RunFrame(Frame);
        }
    }

    GameDriver Driver;
    // Stands before the two players that are given it, so it is built before them and outlives
    // them.
    Speakers Heard;
    MusicPlayer Music{Heard};
    SoundPlayer Sounds{Heard};
};

}

TEST_F(Listening, TracksFadeIntoEachOtherAndGoOnWhereTheyWereLeft)
{
    GlobalState::Instance().SetMusicVolume(0.5f);
    Run(5);
    EXPECT_EQ(Heard.Track, "city");
    EXPECT_EQ(Heard.Volume, 0.5f);

    // The old track plays on while it fades, for 1.25 seconds, and should later resume from there.
    const double left = Heard.Position + 1.25;
    SoundSystem::PlayInQueue(EventSoundType::BattleStart, true);
    EventDialogController::Instance().Display({.Header = "War"});
    // Half of the fade, so half of the volume 0.5 is left.
    Run(0.625f);
    EXPECT_NEAR(Heard.Volume, 0.25f, 0.02f);
    Run(10);
    EXPECT_EQ(Heard.Started, Names{"event_popup"});
    EXPECT_EQ(Heard.Track, "battle"); // for as long as the dialog stays

    EventDialogController::Instance().HideDialog();
    Run(1.6f);
    EXPECT_EQ(Heard.Track, "city");
    // Near the place where it was left, and not at the beginning.
    EXPECT_NEAR(Heard.Position, left, 0.3);
}

TEST_F(Listening, TheMapsMusicComesBackByItself)
{
    // Unlike the start of a battle above, this sound leaves the music as it is.
    SoundSystem::PlayInQueue(EventSoundType::TaskNegative, true);
    EXPECT_EQ(MusicController::GetCurrentMusic(), "city");

    MusicController::SwitchMusicToEffect(EventSoundType::Negative);
    // Both wishes come before a frame has run, so the second undoes the first. The single change
    // counted below is the "city" of the fixture.
    MusicController::SwitchMusicFromEventToBG();
    Run(0.3f);
    EXPECT_EQ(Heard.TrackChanges, 1); // the event's track never began
    EXPECT_EQ(Heard.Volume, 1);

    MusicController::SwitchMusic("game");
    Run(2);
    EXPECT_EQ(Heard.Track, "game");
    // Nobody asks for "city", yet it is back after five seconds, long before the 30 of the other
    // track are over.
    Run(3);
    EXPECT_EQ(Heard.Track, "city");

    MusicController::SwitchMusicFromEventToBG();
    // The later wish wins over the return to the map's music, and the menu's track is not replaced
    // by itself.
    MusicController::SwitchMusic(MusicPlayer::MenuTrack);
    Run(10);
    EXPECT_EQ(Heard.Track, MusicPlayer::MenuTrack);
}

TEST_F(Listening, TheLandHasTwoTracksInTurnUnlessNoneCanBeHeard)
{
    Driver.Game().SwitchToVarnu();
    Run(3);
    for (const char* track : {"varnu", "varnu2", "varnu"}) {
        EXPECT_EQ(Heard.Track, track);
        // Three seconds more than a track lasts, so each round ends within the next one.
        Run(33);
    }

    // Tracks without a length would be over at once. The players must not change between them in
    // each of the 3200 frames that follow.
    Heard.Length = 0;
    const int changes = Heard.TrackChanges;
    Run(100);
    EXPECT_EQ(Heard.TrackChanges, changes);
}

TEST_F(Listening, TheMusicStaysLowWhileAWonderIsShown)
{
    FullScreenController& screen = FullScreenController::Instance();
    // Kept in a variable, as the returned value would otherwise be gone before the screen is
    // shown.
    const auto window = screen.OnChanged.Subscribe([] {});
    screen.Show(nullptr, "wonder", "");
    MusicController::DecreaseVolumeDuringWonder();
    Run(10);
    // The second call must neither raise the music nor lower it further than a tenth.
    MusicController::DecreaseVolumeDuringWonder();
    Run(0.2f);
    EXPECT_FLOAT_EQ(Heard.Volume, 0.1f);
    screen.Hide();
    Run(1.2f);
    EXPECT_EQ(Heard.Volume, 1);
}

TEST_F(Listening, NoSoundIsHeardTwiceAtOnceAndAClickCutsTheLastOne)
{
    for (const char* name : {"achievement", "achievement", "event_neutral", "event_neutral"})
        SoundController::PlayImmediately(name);
    // With true the playing "achievement" starts anew, but "event_neutral" does not.
    SoundController::PlayImmediately("event_neutral", true); // only the first channel starts again
    SoundController::PlayImmediately("achievement", true);
    EXPECT_EQ(Heard.Started, (Names{"achievement", "event_neutral", "achievement"}));

    Heard.Sounds.clear();
    SoundController::PlayButton("card_taken");
    SoundController::ButtonClick();
    // Set after the click has begun. The new volume must reach a sound that is already playing,
    // which takes a frame.
    GlobalState::Instance().SetSoundsVolume(0.25f);
    Run(0.1f);
    EXPECT_EQ(Heard.Sounds, (Volumes{{"ui_main_click", 0.25f}}));
}

TEST_F(Listening, ABattleSoundsAsLargeAsItBegan)
{
    // 100 still belongs to "Battle6", and a little more gives "Battle5". The 500 in between
    // changes nothing, as the battle is already heard.
    SoundController::PlayBattleSounds(100);
    SoundController::PlayBattleSounds(500);
    SoundController::StopBattle();
    SoundController::PlayBattleSounds(100.5f);
    EXPECT_EQ(Heard.Started, (Names{"battle/Battle6", "battle/Battle5"}));
    EXPECT_EQ(Heard.Sounds.size(), 1u);
}

TEST_F(Listening, TheAmbienceChangesOnceASecondAndStaysOnTheMap)
{
    SoundController::PlayBackground("district_wind");
    Run(0.5f);
    // The volume moves by about 0.8 a second, so half a second brings 0.4 of the full 0.6.
    EXPECT_NEAR(Heard.Sounds["district_wind"], 0.4f, 0.03f);
    // Comes too soon after the wind and is never started.
    SoundController::PlayBackground("district_frogs");
    Run(0.6f);
    // Names are compared without regard to case, so this is the sound already playing and does not
    // keep the water from following at once.
    SoundController::PlayBackground("District_Wind");
    SoundController::PlayBackground("district_water");
    Run(0.5f);
    // The wind falls as fast as it rose: 0.6 less 0.4 after half a second.
    EXPECT_NEAR(Heard.Sounds["district_wind"], 0.2f, 0.03f);
    Run(0.6f);
    EXPECT_EQ(Heard.Started, (Names{"district_wind", "district_water"}));
    EXPECT_EQ(Heard.Sounds, (Volumes{{"district_water", 0.6f}}));

    // Silence comes with the call itself, without a further frame.
    Sounds.LeaveMap();
    EXPECT_TRUE(Heard.Sounds.empty());
}

TEST_F(Listening, AStormSwellsToItsShareOfTheVolumeAndDiesAway)
{
    SoundController::FadeLoop("weather_sandstorm", 0.2f);
    Run(0.1f);
    EXPECT_NEAR(Heard.Sounds["weather_sandstorm"], 0.1f, 0.04f);
    Run(1);
    // The swelling ends exactly at the share asked for.
    EXPECT_EQ(Heard.Sounds, (Volumes{{"weather_sandstorm", 0.2f}}));
    SoundController::FadeLoop("weather_sandstorm", 0);
    Run(0.3f);
    // At 0 the loop is stopped and not just played without volume.
    EXPECT_TRUE(Heard.Sounds.empty());
}
