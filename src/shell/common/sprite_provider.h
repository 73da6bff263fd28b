#pragma once

#include <QHash>
#include <QString>
#include <QStringList>

#include <vector>

/// A packaged list of pictures that is searched before the folder.
struct ResourcesLinker {
    QStringList Sprites;
    QString Postfix;

    /// The path of the picture, empty when it is not in the list.
    QString FindByName(const QString& name) const;
};

/// Finds the pictures of one kind by short keys. A picture is the path of its file; it is read
/// when it is shown.
class SpriteProvider {
public:
    struct Kind {
        const char* Folder;
        const char* DefaultKey;
        const char* Prefix = "";
        bool IsMultiscale = false; // its folder holds variants for several resolutions
        bool IsLazy = false;       // a missing picture is no mistake and shows nothing
        const char* Linker = "";
    };

    explicit SpriteProvider(const Kind& kind);

    QString Get(const QString& name) const;

    /// The provider of a folder, made at its first use.
    static const SpriteProvider& Of(const QString& folder);
    static void InitAll();

    /// Where the folders lie, and the ending of the variants for this screen.
    static inline QString Root;
    static inline QString CurrentPostfix;

private:
    void InitializeMap();
    void AddLinker(const QString& name);

    const Kind& _kind;
    QHash<QString, QString> _map;
    std::vector<ResourcesLinker> _linkers;
};
