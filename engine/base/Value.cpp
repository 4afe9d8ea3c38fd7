/*
 * Turns a value of run-time type into an integer, a number, a flag or text. Each conversion visits
 * the variant with one lambda per type it can handle; in the numeric ones a generic lambda answers
 * none for the rest. flag falls back on number, and plainText is appendText without a pattern.
 */
#include "engine/base/Value.h"

#include <cmath>

#include "engine/base/Number.h"

namespace engine {

namespace {

// Joins lambdas into one overload set. A lambda for the exact type wins over the generic one,
// which is a template.
template <class... Cases>
struct Visitor : Cases... {
    using Cases::operator()...;
};

std::optional<int64_t> wholeNumber(double value) {
    // This is 2^63, one more than the largest int64_t, so the upper end is excluded while -2^63
    // itself still fits. NaN fails the comparison with its own truncation, and infinities fail the
    // bounds.
    constexpr double BOUND = 9223372036854775808.0;
    if (value != std::trunc(value) || value < -BOUND || value >= BOUND) return {};
    return static_cast<int64_t>(value);
}

std::string spanText(TimeSpan span) {
    // Days are written only if there are any: "02:03:04", but "1.02:03:04" a day later.
    const std::string_view pattern = span.days() == 0 ? "hh':'mm':'ss" : "d'.'hh':'mm':'ss";
    return (span.ticks < 0 ? "-" : "") + formatSpan(span, pattern);
}

}  // namespace

std::optional<int64_t> Value::integer() const {
    return std::visit(Visitor{[](int64_t value) { return std::optional(value); },
                              [](double value) { return wholeNumber(value); },
                              [](float value) { return wholeNumber(value); },
                              [](bool value) { return std::optional<int64_t>(value); },
                              [](const std::string& value) { return parseLong(value); },
                              [](const auto&) { return std::optional<int64_t>(); }},
                      content_);
}

std::optional<double> Value::number() const {
    return std::visit(Visitor{[](int64_t value) { return std::optional(static_cast<double>(value)); },
                              [](double value) { return std::optional(value); },
                              [](float value) { return std::optional<double>(value); },
                              [](bool value) { return std::optional<double>(value); },
                              [](const std::string& value) { return parseDouble(value); },
                              [](const auto&) { return std::optional<double>(); }},
                      content_);
}

std::optional<bool> Value::flag() const {
    if (const std::string* text = std::get_if<std::string>(&content_)) {
        // Other texts are read as numbers: "0" is false, "2" is true, and a text that is no number
        // gives none.
        if (*text == "True" || *text == "true") return true;
        if (*text == "False" || *text == "false") return false;
    }
    const std::optional<double> value = number();
    return value ? std::optional(*value != 0) : std::nullopt;
}

std::string plainText(const Value& value) {
    std::string text;
    appendText(text, value);
    return text;
}

void appendText(std::string& to, const Value& value, std::string_view pattern,
                std::span<const std::string> dayNames) {
    // Generic, so that a float reaches appendNumber as a float and isn't widened to a double
    // first.
    const auto appendAny = [&](auto number) {
        pattern.empty() ? appendNumber(to, number) : appendNumber(to, number, pattern);
    };
    std::visit(
        Visitor{[](std::monostate) {}, [&](int64_t number) { appendAny(number); },
                [&](double number) { appendAny(number); }, [&](float number) { appendAny(number); },
                [&](bool flag) { to += flag ? "True" : "False"; },
                [&](const std::string& text) { to += text; },
                [&](DateTime date) {
                    to += formatDate(date, pattern.empty() ? "yyyy/MM/dd HH:mm:ss" : pattern, dayNames);
                },
                [&](TimeSpan span) { to += pattern.empty() ? spanText(span) : formatSpan(span, pattern); }},
        value.content());
}

}  // namespace engine
