/*
 * Turns the game's own colour and icon tags into the HTML subset that Qt's rich text reads. Plain
 * replacements come first; then one pass over the remaining tags copies the text between them and
 * writes a font or img element for each.
 */
#include "shell/rich_text.h"

#include "core/localization_manager.h"
#include "shell/sprite_providers.h"

#include <QRegularExpression>
#include <QUrl>

namespace {

/// The texts' colours are made for a dark ground; on plaster their darker sisters can be read.
constexpr std::pair<const char*, const char*> OnPlaster[]{
    {"#00ff00", "#3d6b22"}, {"#ff3f3f", "#a5301c"}, {"#60b0f4", "#1f5c88"}, {"#bebebe", "#6d6256"},
    {"#ff00e3", "#8a1f78"}, {"#ee72ff", "#7d2f8c"}, {"yellow", "#8a6200"},
};

// Ignores case, so "#00FF00" gives "#3d6b22"; a colour not in the table stays as it is.
QString OnLightGround(const QString& color)
{
    for (const auto& [bright, dark] : OnPlaster)
        if (color.compare(bright, Qt::CaseInsensitive) == 0)
            return dark;
    return color;
}

}

QString RichText::Of(const std::string& text, int size)
{
    static const QRegularExpression tag("<color=(#[0-9a-fA-F]{6}|\\w+)[^>]*>|<icon=(\\w+)/?>");
    QString rest = QString::fromStdString(LocalizationManager::ReplaceColorNames(text));
    // A "<" is not escaped, since the pattern must still find the tags.
    rest.replace('&', "&amp;").replace('\n', "<br>").replace("</color>", "</font>");
    QString result;
    qsizetype end = 0;
    for (auto tags = tag.globalMatch(rest); tags.hasNext();) {
        const auto found = tags.next();
        result += rest.mid(end, found.capturedStart() - end);
        end = found.capturedEnd();
        // Only one group can match: the first for a colour, the second for an icon, drawn 34
        // pixels wide at size 30.
        if (found.hasCaptured(1))
            result += "<font color=\"" + OnLightGround(found.captured(1)) + "\">";
        else
            result += "<img src=\"" + QUrl::fromLocalFile(TextIconProvider::GetIcon(found.captured(2))).toString()
                      + QString("\" width=\"%1\" height=\"%1\" align=\"middle\">").arg(size + 4);
    }
    return result + rest.mid(end);
}
