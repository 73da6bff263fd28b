/*
 * Builds image addresses from a side and a picture name, and answers them with that picture scaled
 * to a square.
 */
#include "shell/common/text_icons.h"

#include "shell/common/sprite_providers.h"

QString TextIcons::Address(const QString& name, int side)
{
    return QString("image://%1/%2/%3").arg(Host).arg(side).arg(name);
}

QImage TextIcons::requestImage(const QString& id, QSize* size, const QSize&)
{
    const int side = id.section('/', 0, 0).toInt();
    *size = {side, side};
    // The name is all that follows the first slash.
    return QImage(TextIconProvider::GetIcon(id.section('/', 1)))
        .scaled(*size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
}
