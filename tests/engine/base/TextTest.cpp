/*
 * Checks the text functions: plain and JSON forms of values, compose with its format patterns,
 * strict reading of numbers, lengths in UTF-16 units, and splitting and replacing. compose fills
 * numbered places in a template, and what follows the colon in a place says how the value is
 * shown.
 */
#include "engine/base/Text.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Text, ShowsValuesPlainly) {
    // A double is shown with at most 15 digits, which hides binary errors: 0.29 * 100 is slightly
    // below 29 and still gives 29. A float gets 7 digits, so 16777216 becomes 1.677722E+07.
    // Exponents begin at 1e15 and below 0.0001. An empty value and an empty optional both give an
    // empty text.
    const std::pair<Value, std::string> cases[] = {{{}, ""},
                                                   {-7, "-7"},
                                                   {INT64_MIN, "-9223372036854775808"},
                                                   {0.29 * 100, "29"},
                                                   {0.1 + 0.2, "0.3"},
                                                   {0.8f, "0.8"},
                                                   {16777216.0f, "1.677722E+07"},
                                                   {123456789.0, "123456789"},
                                                   {1e15, "1E+15"},
                                                   {1.5e-5, "1.5E-05"},
                                                   {0.0001, "0.0001"},
                                                   {-0.25, "-0.25"},
                                                   {1.7976931348623157e308, "1.79769313486232E+308"},
                                                   {true, "True"},
                                                   {"x", "x"},
                                                   {std::optional<int>(), ""}};
    for (const auto& [value, text] : cases) EXPECT_EQ(plainText(value), text);
}

TEST(Text, WritesNumbersForJson) {
    // A whole number gets .0 unless it is written with an exponent.
    const std::pair<double, std::string> cases[] = {{1234, "1234.0"}, {0.1, "0.1"},
                                                    {1e20, "1E+20"},  {0.8f, "0.800000011920929"},
                                                    {0, "0.0"},       {-3, "-3.0"}};
    for (const auto& [number, expected] : cases) {
        std::string text;
        writeDouble(text, number);
        EXPECT_EQ(text, expected);
    }
    std::string text;
    // As a float the same number needs fewer digits; only the widening to double makes its error
    // visible.
    writeFloat(text, 0.8f);
    EXPECT_EQ(text, "0.8");
}

TEST(Text, FillsFormats) {
    // An inserted text is not searched for places again, so its {1} stays. Place 2 has no argument
    // and becomes empty.
    EXPECT_EQ(compose("{0}-{1}-{2}", "{1}", 7), "{1}-7-");
    // Braces that do not enclose a number stay as they are, even one that is never closed.
    EXPECT_EQ(compose("{0:000000}_{1:X2}{x} {", 42, 10), "000042_0A{x} {");
    // A number pattern has no effect on a text.
    EXPECT_EQ(compose("{0:000}", "text"), "text");
    // 125 seconds are 2 minutes and 5 seconds; the quoted colon is copied as it stands.
    EXPECT_EQ(compose("{0:mm':'ss}", TimeSpan::fromSeconds(125)), "02:05");
    // The number has 309 digits before the point, so the result must not be cut to a short buffer.
    EXPECT_EQ(compose("{0:0}", 1.7e308).size(), 309);

    // Halves go away from zero by the decimal digits: 0.285 is stored slightly below its value and
    // still gives 0.29. Digits fill the places from the right and other characters stay between
    // them, so 0:00 turns 1234 into 12:34. Digits without a place are still shown before the
    // point, but rounded off after it. A carry may add a digit, as when 99.96 becomes 100.0.
    const std::tuple<std::string, Value, std::string> patterns[] = {{"0.00", 0.125, "0.13"},
                                                                    {"0.##", 0.285, "0.29"},
                                                                    {"0.00%", 0.47735, "47.74%"},
                                                                    {"000", -1, "-001"},
                                                                    {"0:0000000", 1234, "0:0001234"},
                                                                    {"0:00", 1234, "12:34"},
                                                                    {"0.##", 3, "3"},
                                                                    {"#", 0, ""},
                                                                    {"#.0", 0.05, ".1"},
                                                                    {".00", 12.5, "12.50"},
                                                                    {".00", 0.5, ".50"},
                                                                    {"0.0", 99.96, "100.0"},
                                                                    {"0", 0.5, "1"},
                                                                    {"0", -0.4, "0"},
                                                                    {"0.0#", 2.5f, "2.5"},
                                                                    {"00", 1234567, "1234567"},
                                                                    {"##0%", 0.5, "50%"},
                                                                    {"#,##0", 1234567, "1,234,567"},
                                                                    {"#,##0.0", -999.96, "-1,000.0"},
                                                                    {"0,000", 12, "0,012"},
                                                                    {"+0;-0", 1.2, "+1"},
                                                                    {"+0;-0", -2, "-2"},
                                                                    {"+0;-0", -0.4, "+0"},
                                                                    {"0;;none", -2, "-2"},
                                                                    {"0;;none", 0, "none"},
                                                                    {"D3", -7, "-007"},
                                                                    {"F1", 2.25, "2.3"},
                                                                    {"F", 1234, "1234.00"},
                                                                    {"N0", 12, "12"},
                                                                    {"n", 1234.5f, "1,234.50"},
                                                                    {"P1", 0.125, "12.5%"},
                                                                    {"Day 0", 3, "Day 3"}};
    // Semicolons part the patterns for positive, negative and zero. The choice follows the
    // rounding: -0.4 becomes 0 and takes the first pattern of +0;-0. An empty negative pattern
    // falls back to the first with a minus sign. A letter with a count is a form of its own: D3
    // pads -7 to -007, F gives two decimals and N adds commas between the thousands.
    for (const auto& [pattern, value, expected] : patterns)
        EXPECT_EQ(compose("{0:" + pattern + "}", value), expected) << pattern;
}

TEST(Text, ReadsIntegersStrictly) {
    EXPECT_EQ(parseInt("-0012"), -12);
    EXPECT_EQ(parseInt("+5"), 5);
    EXPECT_EQ(parseInt("2147483647"), 2147483647);
    // The whole text must be the number, without spaces, and 2147483648 is one above the largest
    // int.
    for (const char* text : {"", "-", "+-5", " 5", "5 ", "5.0", "0x5", "2147483648", "1e3"})
        EXPECT_FALSE(parseInt(text)) << text;
    EXPECT_EQ(parseDouble("+1.5"), 1.5);
    EXPECT_FALSE(parseDouble("1,5"));
    // The word nan is refused, so a caller gets no value instead of one that compares unequal to
    // itself.
    EXPECT_FALSE(parseDouble("nan"));
}

TEST(Text, CountsSixteenBitUnits) {
    // The first three characters take one unit each and the emoji takes two, though in UTF-8 they
    // are 10 bytes.
    EXPECT_EQ(utf16Length("aé漢😀"), 5);
    // Four units would end in the middle of the emoji, so the prefix stops after three.
    EXPECT_EQ(utf16Prefix("aé漢😀b", 4), "aé漢");
    EXPECT_EQ(utf16Prefix("aé", 4), "aé");
}

TEST(Text, SplitsAndReplaces) {
    EXPECT_EQ(split("a,,b", ","), (std::vector<std::string>{"a", "", "b"}));
    // The empty piece between the two commas is kept, which gives two separators in a row.
    EXPECT_EQ(join(split("a,,b", ","), "--"), "a----b");
    // The inserted text is not searched again; otherwise each new X would be replaced without end.
    EXPECT_EQ(replaceAll("aXbX", "X", "XX"), "aXXbXX");
    // An empty search text would match everywhere, so it changes nothing.
    EXPECT_EQ(replaceAll("ab", "", "X"), "ab");
    // Only A to Z are changed; the bytes of É stay.
    EXPECT_EQ(toLowerAscii("AÉ-Z"), "aÉ-z");
    EXPECT_EQ(trim(" \n"), "");
}

}  // namespace
}  // namespace engine
