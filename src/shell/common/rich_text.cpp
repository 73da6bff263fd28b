#include "shell/common/rich_text.h"

#include "core/settings/localization_manager.h"
#include "shell/common/text_icons.h"

#include <QRegularExpression>

namespace {

/// The texts' colours are made for a dark ground; on plaster their darker sisters can be read.
constexpr std::pair<const char*, const char*> OnPlaster[]{
    {"#00ff00", "#2f6a14"}, {"#ff3f3f", "#a92c16"}, {"#60b0f4", "#1f5c88"}, {"#bebebe", "#6d6256"},
    {"#ff00e3", "#8a1f78"}, {"#ee72ff", "#7d2f8c"}, {"#41cccc", "#1d6f66"}, {"yellow", "#8a6200"},
};

QString ColorTag(QString color, RichText::Ground ground)
{
    for (const auto& [bright, dark] : OnPlaster)
        if (ground == RichText::Ground::Light && color.compare(bright, Qt::CaseInsensitive) == 0)
            color = dark;
    return "<font color=\"" + color + "\">";
}

QString IconTag(const QString& name, int size, double scale)
{
    const int side = size + 4, pixels = qRound(side * std::max(scale, 1.0));
    return QString("<img src=\"%1\" width=\"%2\" height=\"%2\" align=\"middle\">")
        .arg(TextIcons::Address(name.toHtmlEscaped(), pixels))
        .arg(side);
}

/// Styled text takes a no-break blank, wide or narrow, for any other, unless it is spelt out.
QString Plain(const QString& text)
{
    return text.toHtmlEscaped().replace('\n', "<br>").replace(u'\u00a0', "&nbsp;").replace(u'\u202f', "&nbsp;");
}

}

QString RichText::Of(const std::string& text, int size, Ground ground, double scale)
{
    // The blank before an icon holds on to it: no line may end between an amount and its picture.
    static const QRegularExpression tag(
        "<color=(?<color>#[0-9a-fA-F]{6}|\\w+)\\w*>| ?<icon=(?<icon>[^<>]*)/>|(?<end></color>)|</?[bi]>");
    const QString source = QString::fromStdString(LocalizationManager::ReplaceColorNames(text));
    QString result;
    qsizetype end = 0;
    for (auto tags = tag.globalMatch(source); tags.hasNext();) {
        const auto found = tags.next();
        result += Plain(source.mid(end, found.capturedStart() - end));
        end = found.capturedEnd();
        if (found.hasCaptured(u"color"))
            result += ColorTag(found.captured("color"), ground);
        else if (found.hasCaptured(u"icon"))
            result += (found.captured().startsWith(' ') ? "&nbsp;" : "") + IconTag(found.captured("icon"), size, scale);
        else
            result += found.hasCaptured(u"end") ? "</font>" : found.captured();
    }
    return result + Plain(source.mid(end));
}
