#include "shell/game_scene.h"

#include "core/game_controller.h"
#include "core/sound/sound_system.h"
#include "shell/loader_controller.h"
#include "tasks/framework/effect_queue.h"

GameScene::GameScene()
{
    GameController::Instance().Start(GameWasLoaded);

    LoaderController* loader = LoaderController::Instance();
    const float progress = loader ? loader->SliderValue() : 0;
    if (loader) {
        loader->SetProgress(progress);
        loader->SetActive(true);
    }
    EffectQueue::Instance().Add(nullptr, [progress] { return SwitchOn(progress); });
}

Routine GameScene::SwitchOn(float progress)
{
    const auto count = Controllers.size();
    for (std::size_t i = 0; i < count; ++i) {
        Controllers[i]();
        if (LoaderController* loader = LoaderController::Instance())
            loader->OnLoadProgress(progress + (1 - progress) * float(i + 1) / float(count));
        co_await NextFrame{};
    }
    while (LoaderController::Instance() && LoaderController::Instance()->IsActive())
        co_await NextFrame{};
    MusicController::SwitchMusic("city");
}
