#pragma once

#include <QQuickImageProvider>

/// The small pictures inside texts, shrunk with care to about the size at which they are seen. A text would take
/// single points of the large ones.
class TextIcons : public QQuickImageProvider {
public:
    TextIcons() : QQuickImageProvider(Image) {}

    static constexpr const char* Host = "text_icons";
    static QString Address(const QString& name, int side);

    QImage requestImage(const QString& id, QSize* size, const QSize& wanted) override;
};
