#include "shell/scene_stage.h"

#include <QHash>

#ifdef __GLIBC__
#include <malloc.h>
#endif

// The other scenes have nothing of their own to load: the window itself shows them.
static const QHash<QString, QString> SceneFiles{
    {"Menu Scene", "menu/MainMenu.qml"},
    {"Game Scene", "game/GameScene.qml"},
};

void SceneStage::LoadScene(const std::string& name)
{
    _files = {{}, {}};
    _task = nullptr;
    Enter(QString::fromStdString(name));
}

std::shared_ptr<SceneLoadTask> SceneStage::LoadSceneAsync(const std::string& name)
{
    CollectMemory();
    UnloadUnusedAssets();
    _task = std::make_shared<SceneLoadTask>();
    _nextScene = QString::fromStdString(name);
    _isReading = true;
    _files[1 - _front] = SceneFiles.value(_nextScene);
    emit changed();
    return _task;
}

void SceneStage::report(int place, double progress, bool isReady)
{
    if (!_task || place == _front)
        return;
    _task->Progress = float(progress * 0.9);
    _isReading = !isReady;
}

void SceneStage::RunFrame()
{
    if (!_task || _isReading)
        return;
    _task->Progress = 0.9f;
    if (!_task->AllowSceneActivation)
        return;
    _task->Progress = 1;
    _task->IsDone = true;
    _task = nullptr;
    _files[_front].clear();
    _front = 1 - _front;
    Enter(_nextScene);
}

void SceneStage::Enter(const QString& name)
{
    _scene = name;
    if (OnSceneEntered)
        OnSceneEntered(name.toStdString());
    emit changed();
}

void SceneStage::UnloadUnusedAssets()
{
    // A thread reads the scene from the same list of files, and Qt 6.4 does not lock it here.
    if (_engine && !_isReading)
        _engine->trimComponentCache();
#ifdef __GLIBC__
    malloc_trim(0); // or what the last scene has freed stays with the program
#endif
}

void SceneStage::CollectMemory()
{
    // The thread that reads a scene also drops unused QML files, and Qt 6.4 crashes when it collects meanwhile.
    if (_engine && !_isReading)
        _engine->collectGarbage();
}
