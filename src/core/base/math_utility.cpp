/*
 * Rounds, compares, reads and prints the game's numbers. The rounding functions fix at which step
 * a result is cut and in which precision. ToShortText and ToPlainText first recover the short
 * decimal behind a float and then print it without an exponent. Nothing here keeps state between
 * calls.
 */
#include "core/base/math_utility.h"

#include "core/base/json_fields.h"

#include <array>
#include <charconv>
#include <cmath>
#include <cstdio>

namespace {

/// The number that was meant: 0.35 as a float is a little less, which would round the wrong way. A
/// float holds seven digits.
double ToExactDecimal(float value)
{
    std::array<char, 32> digits;
    const auto end = std::to_chars(digits.begin(), digits.end(), value, std::chars_format::general, 7).ptr;
    double exact = 0;
    std::from_chars(digits.begin(), end, exact);
    return exact;
}

std::string ToText(double value)
{
    std::array<char, 64> digits;
    return {digits.begin(), std::to_chars(digits.begin(), digits.end(), value, std::chars_format::fixed).ptr};
}

}

float MathUtility::UnsignedToFloor(float value, int modifier)
{
    // The product is rounded to a float before the cut, and this matters: 0.29f times 100 becomes
    // exactly 29 as a float, but stays just below 29 in double and would be cut to 28.
    const float scaled = value * static_cast<float>(modifier);
    return static_cast<float>(std::trunc(static_cast<double>(scaled)) / modifier);
}

float MathUtility::Parse(std::string_view text)
{
    std::string plain(text);
    std::ranges::replace(plain, ',', '.');
    plain.erase(0, plain.find_first_not_of(' '));
    plain.erase(plain.find_last_not_of(' ') + 1);
    // from_chars takes a minus but no plus.
    if (plain.starts_with('+'))
        plain.erase(0, 1);
    float value = 0;
    const auto [end, error] = std::from_chars(plain.data(), plain.data() + plain.size(), value);
    // The whole text must be used up: "1,000.5" turns into "1.000.5", stops at the second point
    // and is refused. A text of blanks is empty by now and fails as well.
    if (error != std::errc() || end != plain.data() + plain.size())
        throw FormatError("not a number: " + std::string(text));
    return value;
}

float MathUtility::RoundInt(int value, int modifier)
{
    return modifier == 0 ? 0 : static_cast<float>(value / modifier * modifier);
}

std::string MathUtility::ToDecimalSafe(double input)
{
    constexpr double Beyond = 79228162514264337593543950336.0; // 2^96
    constexpr std::string_view Largest = "79228162514264337593543950335";
    if (std::isnan(input))
        return "0";
    if (std::abs(input) >= Beyond)
        return (input < 0 ? "-" : "") + std::string(Largest);
    std::array<char, 64> digits;
    std::string text(digits.data(), std::snprintf(digits.data(), digits.size(), "%.6f", input));
    // Six decimals are always there, so only zeros behind the point are cut: 100 goes from
    // "100.000000" to "100." and then "100".
    text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.'))
        text.pop_back();
    return text == "-0" ? "0" : text;
}

bool MathUtility::Approximately(float one, float other)
{
    constexpr float smallest = std::numeric_limits<float>::denorm_min();
    // The second term keeps the tolerance above zero; without it 0 would not count as equal to 0.
    return std::abs(one - other) < std::max(0.000001f * std::max(std::abs(one), std::abs(other)), 8 * smallest);
}

int MathUtility::Floor(float value)
{
    return static_cast<int>(std::floor(value));
}

int MathUtility::Ceiling(float value)
{
    return static_cast<int>(std::ceil(value));
}

int MathUtility::RoundHalfToEven(float value)
{
    return static_cast<int>(std::nearbyint(value));
}

std::string MathUtility::ToShortText(float value)
{
    return ToShortText(value, 1);
}

std::string MathUtility::ToShortText(float value, int decimals)
{
    const double unit = std::pow(10, decimals);
    const double justAbove = 1 + 1e-12; // 1.255 is a little less even as a double
    // With two decimals, 1.255 gives a product just under 125.5; the factor lifts it over, so it
    // rounds to 126 and the text is "1.26".
    const double rounded = std::round(ToExactDecimal(value) * unit * justAbove) / unit;
    // Also catches negative zero: -0.04 with one decimal gives "0", not "-0".
    return rounded == 0 ? "0" : ToText(rounded);
}

std::string MathUtility::ToPlainText(float value)
{
    return ToText(ToExactDecimal(value));
}

int ResourceOrder::GetOrder(std::string_view resourceId)
{
    constexpr std::array<std::string_view, 6> order{"food", "production", "luxury", "army", "culture", "authority"};
    const auto found = std::ranges::find(order, resourceId);
    // Counted from 1, which leaves 0 for unknown ids: "food" is 1, "authority" 6.
    return found == order.end() ? 0 : static_cast<int>(found - order.begin()) + 1;
}
