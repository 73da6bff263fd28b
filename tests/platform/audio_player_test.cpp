#include "platform/audio_player.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <QtEndian>
#include <gtest/gtest.h>

/// The first and the last page of an Ogg Vorbis file, without any sound between them.
static QByteArray Track(quint32 rate, quint64 samples)
{
    QByteArray first = QByteArray("OggS") + QByteArray(24, '\0') + "\x01vorbis" + QByteArray(5, '\0');
    QByteArray number(4, '\0');
    qToLittleEndian(rate, number.data());
    first += number + QByteArray(100'000, 'x');
    QByteArray last = QByteArray("OggS") + QByteArray(2, '\0') + QByteArray(8, '\0') + QByteArray(20, '\0');
    qToLittleEndian(samples, last.data() + 6);
    return first + last;
}

TEST(AudioPlayer, KnowsTheLengthOfATrackBeforeItPlays)
{
    QTemporaryDir data;
    QDir(data.path()).mkpath("music/event");
    for (const auto& [name, text] : {std::pair{"city", Track(44100, 441'000)}, {"event/broken", QByteArray("Ogg")}}) {
        QFile file(data.path() + "/music/" + name + ".ogg");
        ASSERT_TRUE(file.open(QFile::WriteOnly) && file.write(text) == text.size());
    }
    const AudioPlayer player(data.path());
    EXPECT_DOUBLE_EQ(player.MusicLength("city"), 10);
    EXPECT_EQ(player.MusicLength("event/broken"), 0);
    EXPECT_EQ(player.MusicLength("missing"), 0);
}
