#pragma once

#include <QQuickImageProvider>

/// The poses of a worker, side by side on one sheet. Each is a picture of its own, but the sheet is read only once.
class WorkerPoses : public QQuickImageProvider {
public:
    WorkerPoses() : QQuickImageProvider(Image) {}

    static constexpr const char* Host = "worker_poses";
    static constexpr int Count = 6;
    static QString Address(const QUrl& sheet, int pose);

    QImage requestImage(const QString& id, QSize* size, const QSize& wanted) override;

private:
    QString _file;
    QImage _sheet; // the last one
};
