#pragma once

#include "shell/common/frame_view.h"

#include <QtQml/qqmlregistration.h>

/// What the publisher's services show in every scene, and in the main menu: tips, the wait for an advert or the tale in
/// its place, signing in, links.
class ServicesView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    Q_PROPERTY(QString tip READ tip NOTIFY changed)
    Q_PROPERTY(int tipCount READ tipCount NOTIFY changed)
    Q_PROPERTY(int advertSeconds READ advertSeconds NOTIFY changed)
    Q_PROPERTY(bool isTaleTold READ isTaleTold NOTIFY changed)
    Q_PROPERTY(QString taleTitle READ taleTitle NOTIFY changed)
    Q_PROPERTY(QString taleText READ taleText NOTIFY changed)
    Q_PROPERTY(QString taleFresco READ taleFresco NOTIFY changed)
    Q_PROPERTY(bool isLoginShown READ isLoginShown NOTIFY changed)
    Q_PROPERTY(bool isMenuShown READ isMenuShown NOTIFY changed)
    Q_PROPERTY(bool areTermsAccepted READ areTermsAccepted NOTIFY changed)
    Q_PROPERTY(bool areTermsAskedFor READ areTermsAskedFor NOTIFY changed)
    Q_PROPERTY(QString username READ username NOTIFY changed)
public:
    QString tip() const;
    int tipCount() const;
    int advertSeconds() const;
    bool isTaleTold() const;
    QString taleTitle() const;
    QString taleText() const;
    QString taleFresco() const;
    bool isLoginShown() const;
    bool isMenuShown() const;
    bool areTermsAccepted() const;
    bool areTermsAskedFor() const;
    QString username() const;

    Q_INVOKABLE void endTale();
    Q_INVOKABLE void acceptTerms(bool accepted);
    Q_INVOKABLE void logIn();

    /// The game's pages that have an address, each with its name and url.
    Q_INVOKABLE QVariantList links() const;
    Q_INVOKABLE void openLink(const QString& url) const;
};
