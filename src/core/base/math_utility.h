#pragma once

#include <string>
#include <string_view>

/// All rounding of the game. The rules truncate single-precision results, so the order and
/// the precision of each step are part of them.
struct MathUtility {
    /// Cut toward zero to the precision 1 / modifier: with 10 one decimal remains.
    static float UnsignedToFloor(float value, int modifier);
    /// Reads a number with a point or a comma, whatever the player's locale. Throws FormatError.
    static float Parse(std::string_view text);
    /// Whole steps toward zero: 17 and 5 give 15.
    static float RoundInt(int value, int modifier);
    /// For reports: in plain digits, held within what their receivers can store.
    static std::string ToDecimalSafe(double input);

    /// Equal but for the last digits of a float.
    static bool Approximately(float one, float other);
    static int Floor(float value);
    static int Ceiling(float value);
    /// To the nearest whole number; halves go to the even one.
    static int RoundHalfToEven(float value);
    /// Text with at most one decimal, halves away from zero: "2", "2.5".
    static std::string ToShortText(float value);
    /// The same with up to that many decimals.
    static std::string ToShortText(float value, int decimals);
    /// All digits that a float holds: "2.46".
    static std::string ToPlainText(float value);
};

/// The order in which resources are listed; unknown ids come first.
struct ResourceOrder {
    static int GetOrder(std::string_view resourceId);
    bool operator()(std::string_view one, std::string_view other) const { return GetOrder(one) < GetOrder(other); }
};
