#include "view/hud/screens/unpainted_pictures.h"

#include <QImageReader>
#include <QQmlEngine>
#include <QQuickImageProvider>

#include <span>

namespace {

constexpr const char* Host = "unpainted";

class StoneCarver : public QQuickImageProvider {
public:
    StoneCarver() : QQuickImageProvider(Image) {}

    QImage requestImage(const QString& id, QSize* size, const QSize& wanted) override
    {
        QImageReader reader(QString::fromUtf8(QByteArray::fromHex(id.toLatin1())));
        *size = reader.size();
        if (!wanted.isEmpty())
            reader.setScaledSize(wanted);
        // This format has four bytes to a pixel and no padding, so the loop can walk the buffer as
        // one span. An unreadable file gives a null image of zero bytes, and the loop does
        // nothing.
        QImage picture = reader.read().convertToFormat(QImage::Format_ARGB32);
        for (QRgb& pixel : std::span(reinterpret_cast<QRgb*>(picture.bits()), picture.sizeInBytes() / sizeof(QRgb))) {
            // Grey 0 to 255 becomes 40 to 244; white ends as 244, 224, 190 with its alpha kept.
            const int light = 40 + qGray(pixel) * 4 / 5;
            pixel = qRgba(light, light * 92 / 100, light * 78 / 100, qAlpha(pixel));
        }
        return picture;
    }
};

}

QUrl UnpaintedPictures::of(const QUrl& picture) const
{
    if (picture.isEmpty())
        return {};
    QQmlEngine* engine = qmlEngine(this);
    // The engine owns the provider, and one is enough for later calls.
    if (!engine->imageProvider(Host))
        engine->addImageProvider(Host, new StoneCarver);
    // In digits, so that no letter of a path means anything to the address.
    return QString("image://%1/%2").arg(Host, picture.toLocalFile().toUtf8().toHex());
}
