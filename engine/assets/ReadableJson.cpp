/*
 * Writes a JSON value over several lines where one would be too long. The writer first puts a
 * value on one line and keeps that if it fits; otherwise it opens the list or object, starts a
 * line two spaces further in for each element and decides anew there. Numbers, strings and the
 * like cannot be broken, so a long one may pass the limit.
 */
#include "engine/assets/ReadableJson.h"

namespace engine {

namespace {

class Writer {
  public:
    explicit Writer(size_t lineLength) : lineLength(lineLength) {}

    // `taken` is what already stands on the line, and behind the value.
    void write(const JsonValue& value, size_t indent, size_t taken) {
        const std::string line = onOneLine(value);
        // The key before a value and a comma behind it count too. At indent 2 the start "at": with
        // its space takes 6 and the comma 1, which leaves 91 of 100 for the value.
        if (indent + taken + line.size() <= lineLength || (!value.list() && !value.members())) {
            text += line;
            return;
        }
        indent += 2;
        const char* between = "";
        text += value.list() ? "[" : "{";
        if (value.list()) {
            for (const JsonValue& element : *value.list()) {
                // The exchange gives no comma for the first element and one for those after it. It
                // is written before the line break and so ends the previous line.
                startLine(std::exchange(between, ","), indent);
                write(element, indent, 1);
            }
        } else {
            for (const auto& [key, member] : *value.members()) {
                startLine(std::exchange(between, ","), indent);
                const std::string start = writeJson(key) + ": ";
                text += start;
                write(member, indent, start.size() + 1);
            }
        }
        startLine("", indent - 2);
        text += value.list() ? "]" : "}";
    }

    std::string text;

  private:
    void startLine(const char* between, size_t indent) {
        text.append(between).append("\n").append(indent, ' ');
    }

    static std::string onOneLine(const JsonValue& value) {
        std::string line;
        const char* between = "";
        if (value.list()) {
            for (const JsonValue& element : *value.list())
                line.append(std::exchange(between, ", ")).append(onOneLine(element));
            return "[" + line + "]";
        }
        if (value.members()) {
            for (const auto& [key, member] : *value.members())
                line.append(std::exchange(between, ", "))
                    .append(writeJson(key))
                    .append(": ")
                    .append(onOneLine(member));
            return "{" + line + "}";
        }
        return writeJson(value);
    }

    size_t lineLength;
};

}  // namespace

std::string writeReadableJson(const JsonValue& value, size_t lineLength) {
    Writer writer(lineLength);
    writer.write(value, 0, 0);
    return writer.text + "\n";
}

}  // namespace engine
