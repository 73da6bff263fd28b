#pragma once

#include "shell/main_controller.h"

#include <QObject>
#include <QPointer>
#include <QQmlEngine>
#include <QStringList>

/// Holds the scenes in the window: one on show and, behind it, the one that is loading.
class SceneStage : public QObject, public SceneHost {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    Q_PROPERTY(QString scene READ scene NOTIFY changed)
    Q_PROPERTY(QStringList files READ files NOTIFY changed)
    Q_PROPERTY(int front READ front NOTIFY changed)
public:
    using QObject::QObject;

    QString scene() const { return _scene; }
    QStringList files() const { return _files; }
    int front() const { return _front; }

    /// The window tells how far a file is; a scene may wait for its pictures.
    Q_INVOKABLE void report(int place, double progress, bool isReady);

    void LoadScene(const std::string& name) override;
    std::shared_ptr<SceneLoadTask> LoadSceneAsync(const std::string& name) override;
    void UnloadUnusedAssets() override;
    void CollectMemory() override;

    void SetEngine(QQmlEngine* engine) { _engine = engine; }

    /// Brings the loaded scene up once it may come.
    void RunFrame();

    std::function<void(const std::string& name)> OnSceneEntered;

signals:
    void changed();

private:
    void Enter(const QString& name);

    QPointer<QQmlEngine> _engine;
    QString _scene, _nextScene;
    QStringList _files{{}, {}};
    int _front = 0;
    bool _isReading = false;
    std::shared_ptr<SceneLoadTask> _task;
};
