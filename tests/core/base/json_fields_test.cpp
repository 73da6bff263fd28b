/*
 * Checks how values become Json and text and come back. Reading is strict and throws FormatError
 * for a number that does not fit its type, while writing a game replaces bad values, so that its
 * own reader accepts the text.
 */
#include "core/base/json_fields.h"

#include "core/base/game_text.h"
#include "core/saved_game/ui_model.h"

#include <gtest/gtest.h>

namespace {

enum class Mood { Unknown = -1, Calm };

}

TEST(JsonFields, KeepsEveryWholeNumber)
{
    const std::int64_t ticks = 638000000000000001; // more digits than a double has
    EXPECT_EQ(FromJson<std::int64_t>(ToJson(ticks)), ticks);
    EXPECT_EQ(FromJson<Mood>(ToJson(Mood::Unknown)), Mood::Unknown);
    EXPECT_THROW(FromJson<int>(ToJson(ticks)), FormatError);
    // This is 2^63, one more than the largest 64-bit integer.
    EXPECT_THROW(FromJson<std::int64_t>(Json(9223372036854775808.0)), FormatError);
}

TEST(JsonFields, RefusesNumbersThatAreNone)
{
    // 1e300 is a finite double but lies beyond the range of float.
    for (const Json& value : {Json("Infinity"), Json("nan"), Json(1e300), Json("many")})
        EXPECT_THROW(FromJson<float>(value), FormatError);
}

/// One bad value must not make a whole game unreadable.
TEST(GameText, ReplacesWhatItsReaderWouldRefuse)
{
    UIModel ui;
    // The literal is split because the e and d of "ed" would otherwise count as further hex digits
    // of \xA9. The lone \xC3 becomes one replacement character, and the encoded surrogate
    // \xED\xA0\x80 becomes three, one for each byte.
    ui.TurnButtonKey = "r\xC3\xA9"
                       "ed \xC3 \xED\xA0\x80 \x01\"\\";
    ui.CameraStates["city"]->FieldOfView = std::numeric_limits<float>::infinity();
    ui.CameraStates["city"]->TargetPosition = {std::numeric_limits<float>::quiet_NaN(), 0.1f, 1e-9f};

    const std::string text = ToGameText(ui);
    const auto read = FromJson<std::shared_ptr<UIModel>>(ParseGameText(text));

    EXPECT_EQ(read->TurnButtonKey, "réed \uFFFD \uFFFD\uFFFD\uFFFD \x01\"\\");
    EXPECT_EQ(read->CameraStates["city"]->FieldOfView, std::numeric_limits<float>::max());
    EXPECT_EQ(read->CameraStates["city"]->TargetPosition, (std::vector<float>{0, 0.1f, 1e-9f}));
    EXPECT_EQ(ToGameText(*read), text);
}
