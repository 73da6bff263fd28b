#pragma once

#include <QObject>
#include <QStringList>
#include <QVariantList>
#include <QtQml/qqmlregistration.h>

/// The texts of the player's language for QML, which reads them through Theme.text.
class Texts : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QString language READ language NOTIFY languageChanged)
public:
    explicit Texts(QObject* parent = nullptr);
    ~Texts() override;

    QString language() const;
    Q_INVOKABLE QString get(const QString& key, const QVariantList& arguments = {}) const;
    /// A text with the game's tags, made readable for a label with letters of that size, drawn at that scale.
    Q_INVOKABLE QString rich(const QString& text, int size, bool isOnDark, double scale) const;

    /// Everything on screen follows.
    static void LoadLanguage(const std::string& code);
    static void LoadStoredLanguage();

signals:
    void languageChanged();

private:
    static inline Texts* _instance = nullptr;
};
