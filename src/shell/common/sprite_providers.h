/*
 * Maps short picture keys to file paths. The structs hold no state: a call picks the shared
 * SpriteProvider of one folder by its literal name and asks it for the key. They differ in the
 * folder and in what they add to the key, so a folder string or suffix changed here must still fit
 * the files it stands for.
 */
#pragma once

#include "core/base/log.h"
#include "shell/common/sprite_provider.h"

/// The pictures of the interface by kind. Each lookup gives the path of a file, empty for none.
struct AchievementIconsProvider {
    static QString Get(const QString& name) { return SpriteProvider::Of("IconAchievements").Get(name); }
};

/// The tiles behind icons, in four states.
struct BackgroundIconsProvider {
    static QString GetRegular(const QString& name) { return SpriteProvider::Of("IconBackgrounds").Get(name); }
    // The states build on the regular one, whose key is the bare name: "gold" is looked up as
    // "gold", "gold_mouseover", "gold_mousedown" and "gold_disabled" in the same folder.
    static QString GetMouseover(const QString& name) { return GetRegular(name + "_mouseover"); }
    static QString GetMousedown(const QString& name) { return GetRegular(name + "_mousedown"); }
    static QString GetDisabled(const QString& name) { return GetRegular(name + "_disabled"); }
};

struct BackgroundProvider {
    static QString GetIcon(const QString& name) { return SpriteProvider::Of("backgrounds").Get(name); }
};

struct BonusProvider {
    static QString GetIcon(const QString& name) { return SpriteProvider::Of("bonuses").Get(name); }
};

struct ButtonProvider {
    // Here the regular state has a suffix as well, unlike the background tiles: "end" is looked up
    // as "end_regular", not as "end".
    static QString GetRegular(const QString& name) { return SpriteProvider::Of("buttons").Get(name + "_regular"); }
    static QString GetMouseover(const QString& name) { return SpriteProvider::Of("buttons").Get(name + "_mouseover"); }
    static QString GetMousedown(const QString& name) { return SpriteProvider::Of("buttons").Get(name + "_mousedown"); }
};

struct ConceptProvider {
    static QString GetIcon(const QString& name) { return SpriteProvider::Of("concepts").Get(name); }
};

struct CultIconProvider {
    static QString GetIcon(const QString& name) { return SpriteProvider::Of("cults").Get(name); }
};

/// The wall paintings of dialogs. Some may move; the file of their animation lies apart.
struct FrescProvider {
    static QString GetIcon(const QString& name) { return SpriteProvider::Of("frescs").Get(name); }
    static QString GetAnimation(const QString& id)
    {
        LogError("Load animation " + id.toStdString());
        // Each animation has a folder of its own with a file of the same name in it: the id "war"
        // gives the key "Animated/war/war".
        return SpriteProvider::Of("frescs").Get("Animated/" + id + "/" + id);
    }
};

struct FullScreenProvider {
    static QString GetSprite(const QString& name) { return SpriteProvider::Of("full_screen").Get(name); }
};

struct IconProvider {
    static QString GetIcon(const QString& name) { return SpriteProvider::Of("icons").Get(name); }
};

struct LogoProvider {
    static QString Get(const QString& name) { return SpriteProvider::Of("logos").Get(name); }
};

struct TechFrescProvider {
    static QString GetIcon(const QString& name) { return SpriteProvider::Of("techs").Get(name); }
    // The animations of techs are looked up in the "frescs" folder, only their still pictures in
    // "techs".
    static QString GetAnimation(const QString& id) { return FrescProvider::GetAnimation(id); }
};

/// The small pictures inside texts.
struct TextIconProvider {
    static QString GetIcon(const QString& name) { return SpriteProvider::Of("text_icons").Get(name); }
};

struct WorkerBackgroundProvider {
    static QString GetSprite(const QString& name) { return SpriteProvider::Of("worker_backgrounds").Get(name); }
};

struct WorkerHeadProvider {
    static QString GetIcon(const QString& name) { return SpriteProvider::Of("worker_heads").Get(name); }
};
