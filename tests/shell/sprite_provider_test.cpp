/*
 * Checks which picture file SpriteProvider finds for a name, using small folders that each test
 * fills for itself. The provider's root and postfix are static, as is the warning log, so the
 * fixture sets them anew before each test and takes the postfix back afterwards.
 */
#include "shell/common/sprite_provider.h"

#include "core/base/log.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <gtest/gtest.h>

class SpriteTest : public testing::Test {
protected:
    SpriteTest()
    {
        SpriteProvider::Root = Folder.path();
        SpriteProvider::CurrentPostfix = "";
        Warnings.clear();
        LogWarning = [](std::string_view message) { Warnings.append(message) += '\n'; };
    }
    ~SpriteTest() override { SpriteProvider::CurrentPostfix = ""; }

    // Makes the missing parent folders too. One byte is enough for a picture, as the tests compare
    // file names only.
    void Write(const QString& path, const QByteArray& text = "x")
    {
        QDir().mkpath(QFileInfo(Folder.path() + '/' + path).path());
        QFile file(Folder.path() + '/' + path);
        EXPECT_TRUE(file.open(QFile::WriteOnly) && file.write(text) == text.size());
    }
    static QString Name(const QString& path) { return QFileInfo(path).fileName(); }

    static inline std::string Warnings;
    QTemporaryDir Folder;
};

TEST_F(SpriteTest, FindsPicturesOfAFolderOrShowsTheDefault)
{
    Write("text_icons/text_spike.png");
    Write("text_icons/spike2.png");
    Write("text_icons/text_timer.webp");
    static constexpr SpriteProvider::Kind kind{"text_icons", "timer", "text_"};
    const SpriteProvider icons(kind);
    EXPECT_EQ(Name(icons.Get("spike")), "text_spike.png");
    EXPECT_EQ(Warnings, "");
    // The file spike2.png lacks the prefix text_, so it does not count, and the default timer is
    // shown as text_timer.webp with a warning.
    EXPECT_EQ(Name(icons.Get("spike2")), "text_timer.webp");
    EXPECT_EQ(Warnings, "Failed to find icon spike2\n");
}

TEST_F(SpriteTest, LooksForTheVariantOfTheScreenFirst)
{
    Write("frescs/flood.webp");
    Write("frescs/flood_hd.webp");
    Write("frescs/harvest.webp");
    SpriteProvider::CurrentPostfix = "_hd";
    static constexpr SpriteProvider::Kind kind{"frescs", "tech_blank", "", true, true};
    const SpriteProvider frescoes(kind);
    EXPECT_EQ(Name(frescoes.Get("flood")), "flood_hd.webp");
    // There is no harvest_hd, so the plain picture serves.
    EXPECT_EQ(Name(frescoes.Get("harvest")), "harvest.webp");
    // Neither drought nor the default tech_blank is on disk: the result is empty, and this kind
    // gives no warning.
    EXPECT_EQ(frescoes.Get("drought"), "");
    EXPECT_EQ(Warnings, "");
}

TEST_F(SpriteTest, SearchesThePackagedListBeforeTheFolder)
{
    Write("icons/icon_ra.png");
    Write("icons/icon_ra_new.png");
    // The list brings its own postfix: icon_ra becomes icon_ra_new, which wins over the exact
    // match icon_ra.png even though CurrentPostfix is empty.
    Write("linkers/icons.json", R"({"Sprites": ["icon_ra_new"], "Postfix": "_new"})");
    static constexpr SpriteProvider::Kind kind{"icons", "icon_timer", "", false, false, "icons"};
    EXPECT_EQ(Name(SpriteProvider(kind).Get("icon_ra")), "icon_ra_new.png");
}
