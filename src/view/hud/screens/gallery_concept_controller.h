/*
 * Hands the gallery cards to QML as a list of plain maps, built anew from GalleryCards() at each
 * call. There is no change signal, so QML has to call cards() again to see a newly unlocked
 * monument.
 */
#pragma once

#include "events/engine/interface/modal_screens.h"
#include "shell/common/qt_text.h"
#include "world/gallery.h"

#include <QObject>
#include <QVariantList>
#include <QtQml/qqmlregistration.h>

/// The gallery of the great monuments as QML sees it.
class GalleryConceptController : public QObject {
    Q_OBJECT
    QML_ELEMENT
public:
    Q_INVOKABLE QVariantList cards() const
    {
        QVariantList cards;
        // Locked cards are listed too, marked by isUnlocked. The keys are looked up by name in
        // QML, so renaming one here leaves its reader with an undefined value. The caption alone
        // is composed, from the card's caption and colour.
        for (const GalleryCard& card : GalleryCards())
            cards << QVariantMap{{"id", ToQt(card.Id)},
                                 {"image", ToQt(card.ImageId)},
                                 {"title", ToQt(card.Title)},
                                 {"isUnlocked", card.Unlocked},
                                 {"tooltip", ToQt(card.Tooltip)},
                                 {"greatImage", ToQt(card.ConceptImageId)},
                                 {"caption", ToQt(FullScreenController::Caption(card.Caption, card.Color))},
                                 {"fresco", ToQt(card.Fresco)},
                                 {"details", ToQt(card.Details)}};
        return cards;
    }
};
