/*
 * Gives QML the texts of the current language and tells it when that language changes. The static
 * loaders change the shared LocalizationManager first and then signal through the live object in
 * _instance, so whoever reacts already reads the new texts.
 */
#include "shell/common/texts.h"

#include "shell/common/rich_text.h"
#include "shell/common/text_icons.h"
#include "core/settings/localization_manager.h"
#include "shell/common/language_controller.h"

#include <QGuiApplication>
#include <QQmlEngine>

Texts::Texts(QObject* parent) : QObject(parent)
{
    _instance = this;
}

Texts::~Texts()
{
    _instance = nullptr;
}

QString Texts::language() const
{
    return QString::fromStdString(LocalizationManager::CurrentLanguage());
}

QString Texts::get(const QString& key, const QVariantList& arguments) const
{
    LocalizationManager::Arguments values;
    // Strings stay text and all else becomes a float, so whole numbers above 16777216 may lose
    // their last digit.
    for (const QVariant& argument : arguments)
        if (argument.typeId() == QMetaType::QString)
            values.emplace_back(argument.toString().toStdString());
        else
            values.emplace_back(argument.toFloat());
    return QString::fromStdString(
        LocalizationManager::ReplaceColorNames(LocalizationManager::GetFormatted(key.toStdString(), values)));
}

void Texts::LoadLanguage(const std::string& code)
{
    LocalizationManager::LoadLanguage(code);
    // Without a live object the language is loaded all the same, only nobody is told.
    if (_instance)
        emit _instance->languageChanged();
}

void Texts::LoadStoredLanguage()
{
    const std::string code = LanguageController::SelectedLocale();
    LanguageController::SelectLanguage(code);
    LoadLanguage(code);
}

QString Texts::rich(const QString& text, int size, bool isOnDark, double scale) const
{
    QQmlEngine* engine = qmlEngine(this);
    // Added once for an engine, which then owns the provider and deletes it.
    if (!engine->imageProvider(TextIcons::Host))
        engine->addImageProvider(TextIcons::Host, new TextIcons);
    return RichText::Of(text.toStdString(), size, isOnDark ? RichText::Ground::Dark : RichText::Ground::Light,
                        scale * qGuiApp->devicePixelRatio());
}
