#pragma once

#include <QMetaProperty>
#include <QObject>
#include <QVariantList>

/// Shows plain C++ state to QML. The properties read that state; once a frame the view looks
/// whether one of them is no longer what QML has seen.
class FrameView : public QObject {
    Q_OBJECT
public:
    using QObject::QObject;

    void Update()
    {
        QVariantList values;
        for (int i = metaObject()->propertyOffset(); i < metaObject()->propertyCount(); ++i)
            values << metaObject()->property(i).read(this);
        if (values == _seen)
            return;
        _seen = values;
        emit changed();
    }

signals:
    void changed();

private:
    QVariantList _seen;
};
