/*
 * Finds the file of a picture by its kind and name. Of makes one provider for each kind and keeps
 * it; unless the kind is lazy, the provider reads its folder once into a map. Get asks the linker
 * lists first, then the disk for a lazy kind or the map for the others.
 */
#include "shell/common/sprite_provider.h"

#include "core/base/log.h"

#include <QDir>
#include <QFile>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

#include <array>
#include <map>

namespace {

constexpr std::array Kinds{
    SpriteProvider::Kind{"bonuses", "start_ancestry_crafters", "", false, true},
    SpriteProvider::Kind{"buttons", "menu_gold_regular", "", false, false, "buttons"},
    SpriteProvider::Kind{"frescs", "tech_blank", "", true, true},
    SpriteProvider::Kind{"techs", "tech_blank", "", true, true},
    SpriteProvider::Kind{"full_screen", "concept_temple", "", false, true},
    SpriteProvider::Kind{"icons", "icon_timer", "", false, false, "icons"},
    SpriteProvider::Kind{"worker_backgrounds", "district_pasture", "", true, true},
    SpriteProvider::Kind{"text_icons", "timer", "text_", false, false, "text_icons"},
    SpriteProvider::Kind{"backgrounds", "start_ancestry_crafters", "", false, true, "backgrounds"},
    SpriteProvider::Kind{"IconBackgrounds", "work_gold", "", false, false, "iconBackgrounds"},
    SpriteProvider::Kind{"IconAchievements", "work_gold", "", false, false, "iconAchievement"},
    // These are made when they are first asked.
    SpriteProvider::Kind{"concepts", "start_ancestry_crafters"},
    SpriteProvider::Kind{"cults", "start_ancestry_crafters"},
    SpriteProvider::Kind{"logos", "logo_tolvane"},
    SpriteProvider::Kind{"worker_heads", "001", "", false, false, "worker_heads"},
};
// Counts the kinds above the ones made on demand. InitAll takes that many from the front, so a
// kind added there needs a higher number.
constexpr std::size_t MadeAtStart = 11;

/// The file of a picture whatever its format, or nothing.
QString FileOf(const QString& path)
{
    // Where both formats exist, the .webp wins.
    for (const char* ending : {".webp", ".png"})
        if (QFile::exists(path + ending))
            return path + ending;
    return {};
}

}

QString ResourcesLinker::FindByName(const QString& name) const
{
    // The list holds names with their postfix, so the answer is the full name without folder or
    // ending.
    return Sprites.contains(name + Postfix) ? name + Postfix : QString();
}

SpriteProvider::SpriteProvider(const Kind& kind) : _kind(kind)
{
    if (!kind.IsLazy)
        InitializeMap();
    if (*kind.Linker)
        AddLinker(kind.Linker);
}

void SpriteProvider::InitializeMap()
{
    // Read once, while the map is filled: a later change of CurrentPostfix does not reach a
    // provider that is already made.
    const QString postfix = _kind.IsMultiscale ? CurrentPostfix : "", prefix = _kind.Prefix;
    const QDir folder(Root + '/' + _kind.Folder);
    for (const QFileInfo& file : folder.entryInfoList({"*.webp", "*.png"}, QDir::Files, QDir::Name)) {
        const QString name = file.completeBaseName();
        // Files of another postfix are left out, or the variants of one picture would compete for
        // one key.
        if (!name.endsWith(postfix) || !name.startsWith(prefix))
            continue;
        // With the prefix text_ and no postfix, text_timer.webp is kept under timer.
        const QString key = name.sliced(prefix.size()).chopped(postfix.size());
        if (_map.contains(key))
            LogError("Two pictures have one name: " + file.filePath().toStdString());
        else
            _map[key] = file.filePath();
    }
}

void SpriteProvider::AddLinker(const QString& name)
{
    QFile file(Root + "/linkers/" + name + (_kind.IsMultiscale ? CurrentPostfix : "") + ".json");
    if (!file.open(QFile::ReadOnly))
        return; // plain folders need no list
    // A file that is no valid JSON gives an empty list, which matches no name.
    const QJsonObject list = QJsonDocument::fromJson(file.readAll()).object();
    _linkers.push_back({list["Sprites"].toVariant().toStringList(), list["Postfix"].toString()});
}

QString SpriteProvider::Get(const QString& name) const
{
    // A listed name ends the search here, even if its file is not found and the answer is empty.
    for (const ResourcesLinker& linker : _linkers)
        if (const QString listed = linker.FindByName(name); !listed.isEmpty())
            return FileOf(Root + '/' + _kind.Folder + '/' + listed);
    if (_kind.IsLazy) {
        const QString path = Root + '/' + _kind.Folder + '/' + name;
        // The variant for the current postfix comes first, then the plain file. An unknown name
        // gives an empty path, with no default and no log.
        const QString variant = _kind.IsMultiscale ? FileOf(path + CurrentPostfix) : QString();
        return variant.isEmpty() ? FileOf(path) : variant;
    }
    if (const auto known = _map.find(name); known != _map.end())
        return *known;
    LogWarning("Failed to find icon " + name.toStdString());
    if (!_map.contains(_kind.DefaultKey))
        LogWarning("No " + name.toStdString() + " sprite in dictionary!");
    // An unknown name gets the default picture of its kind, or an empty path if that is not in the
    // map either.
    return _map.value(_kind.DefaultKey);
}

const SpriteProvider& SpriteProvider::Of(const QString& folder)
{
    // The entries of a std::map stay where they are as others are added, so references handed out
    // earlier remain valid.
    static std::map<QString, SpriteProvider> made;
    if (const auto known = made.find(folder); known != made.end())
        return known->second;
    for (const Kind& kind : Kinds)
        if (folder == kind.Folder)
            return made.try_emplace(folder, kind).first->second;
    // Ends the program, so a folder must be one of Kinds.
    qFatal("No pictures are kept in %s", qPrintable(folder));
}

void SpriteProvider::InitAll()
{
    // The result is not needed: the call leaves the provider in Of's map, and its folder is read
    // now instead of at the first picture.
    for (std::size_t i = 0; i < MadeAtStart; ++i)
        Of(Kinds[i].Folder);
}
