/*
 * Cuts single poses out of a sheet for QML, keeping the last decoded sheet so that its other poses
 * need no new read.
 */
#include "view/workers/worker_poses.h"

#include <QImageReader>
#include <QUrl>

QString WorkerPoses::Address(const QUrl& sheet, int pose)
{
    // In digits, so that no letter of a path means anything to the address.
    return QString("image://%1/%2/%3").arg(Host).arg(pose).arg(sheet.toLocalFile().toUtf8().toHex());
}

QImage WorkerPoses::requestImage(const QString& id, QSize* size, const QSize& wanted)
{
    const QString file = QString::fromUtf8(QByteArray::fromHex(id.section('/', 1).toLatin1()));
    // A new size also forces a read, as the sheet is scaled while loading: poses of 160 × 200 need
    // a sheet of 960 × 200.
    if (file != _file || _sheet.size() != QSize(Count * wanted.width(), wanted.height())) {
        QImageReader reader(file);
        reader.setScaledSize({Count * wanted.width(), wanted.height()});
        _file = file;
        _sheet = reader.read();
    }
    *size = wanted;
    // Pose 2 at a width of 160 starts at x = 320.
    return _sheet.copy(id.section('/', 0, 0).toInt() * wanted.width(), 0, wanted.width(), wanted.height());
}
