#include "shell/game_scene.h"

#include "core/game_controller.h"
#include "core/sound/sound_system.h"
#include "shell/loader_controller.h"
#include "shell/saves/last_save.h"
#include "shell/saves/only_copy.h"
#include "tasks/framework/effect_queue.h"

GameScene::GameScene()
{
    LoaderController* loader = LoaderController::Instance();
    const float progress = loader ? loader->SliderValue() : 0;
    if (loader) {
        loader->SetProgress(progress);
        loader->SetActive(true);
    }
    // First in the queue: whatever the game has to show or ask waits until the loading screen has gone.
    const std::string slot = GameWasLoaded ? std::exchange(SlotToDelete, {}) : "";
    EffectQueue::Instance().Add(nullptr, [=] { return SwitchOn(progress, slot); });
    GameController::Instance().Start(GameWasLoaded);
    LastSave::Instance().AwaitBeginning();
}

Routine GameScene::SwitchOn(float progress, std::string slotToDelete)
{
    if (!GameWasLoaded) // or the first frames would show another part of the land
        MapDragController::Instance().LookToImmediately(GameContext::Current().GetCell(Global::StartCell()));
    const auto count = Controllers.size();
    for (std::size_t i = 0; i < count; ++i) {
        Controllers[i]();
        if (LoaderController* loader = LoaderController::Instance())
            loader->OnLoadProgress(progress + (1 - progress) * float(i + 1) / float(count));
        co_await NextFrame{};
    }
    while (LoaderController::Instance() && LoaderController::Instance()->IsActive())
        co_await NextFrame{};
    if (!slotToDelete.empty())
        OnlyCopy::Instance().HideSource(slotToDelete);
    MusicController::SwitchMusic("city");
}
