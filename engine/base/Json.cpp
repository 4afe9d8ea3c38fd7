/*
 * Fills objects from JSON text by way of run-time type descriptions, and writes such objects back
 * as text. Reading goes from readJson, which trims the text and settles its quotes, to
 * readTrimmed, which hands simdjson a padded text, and on to a Reader, whose functions call each
 * other as deep as the text is nested. simdjson parses on demand: an error may show only when its
 * place is reached, so a failed read can leave the target partly filled. Writing starts in
 * writeJson and appends to one string. Both directions branch on Type::kind, so a new kind needs a
 * case in each.
 */
#include "engine/base/Json.h"

#include <array>
#include <cmath>
#include <cstring>
#include <limits>
#include <simdjson.h>

#include "engine/base/Date.h"
#include "engine/base/Number.h"

namespace engine {

namespace {

namespace ondemand = simdjson::ondemand;

// Reading recurses once per level, so this bounds the use of the stack: 256 brackets within each
// other pass, the 257th fails.
constexpr int DEEPEST = 256;

// Reads one text. Functions return false once something failed; `message` then says what.
class Reader {
  public:
    // The first failure stays. On the way out readFields puts the names of the fields before it,
    // so that it reads like "size: width: an integer expected, not true".
    std::string message;

    // `into` must point to an object of just the C++ type that `type` describes, since the casts
    // check nothing. What null does depends on the kind: flags, numbers and dates keep their
    // value, texts are emptied, holders are reset.
    bool read(ondemand::value value, const Type& type, void* into) {
        switch (type.kind) {
            case Kind::flag:
                return readFlag(value, *static_cast<bool*>(into));
            case Kind::int8:
                return readInteger<int8_t>(value, into);
            case Kind::int16:
                return readInteger<int16_t>(value, into);
            case Kind::int32:
                return readInteger<int32_t>(value, into);
            case Kind::int64:
                return readInteger<int64_t>(value, into);
            case Kind::uint8:
                return readInteger<uint8_t>(value, into);
            case Kind::uint16:
                return readInteger<uint16_t>(value, into);
            case Kind::uint32:
                return readInteger<uint32_t>(value, into);
            case Kind::uint64:
                return readInteger<uint64_t>(value, into);
            case Kind::float32:
                return readDecimal<float>(value, into);
            case Kind::float64:
                return readDecimal<double>(value, into);
            case Kind::text:
                return readText(value, *static_cast<std::string*>(into));
            case Kind::date:
                return readDate(value, *static_cast<DateTime*>(into));
            case Kind::enumeration:
                return read(value, type.element(), into);
            case Kind::json:
            case Kind::flags:
            case Kind::list:
            case Kind::map:
            case Kind::object:
                return readNested(value, type, into);
            case Kind::holder:
                // The test for null comes first because fill is to give a place for a held value,
                // which null doesn't need.
                if (!isNull(value)) return read(value, type.element(), type.holder->fill(into));
                type.reset(into);
                return true;
            case Kind::reference:
            case Kind::event:
            case Kind::asset:
            case Kind::other:
                break;
        }
        return fail("a field that no text can fill");
    }

    // The outermost value. simdjson gives it out in other ways than those inside.
    bool readRoot(ondemand::document& document, const Type& type, void* into) {
        // Holders are unwrapped until something else is found. Null needs no care here, as
        // readJson has already dealt with a text that is only null.
        if (type.kind == Kind::holder) return readRoot(document, type.element(), type.holder->fill(into));
        ondemand::array array;
        ondemand::object object;
        if (document.get_array().get(array) == simdjson::SUCCESS) return readArray(array, type, into);
        if (document.get_object().get(object) == simdjson::SUCCESS) return readObject(object, type, into);
        return fail("an unfinished text");
    }

    // A text that is neither array nor object stands in an array of its own.
    bool readSingle(ondemand::document& document, const Type& type, void* into) {
        // The array is the one that readTrimmed put around the text: 7 arrives as [7]. A text such
        // as 1,2 arrives as [1,2], and its second element gives it away.
        ondemand::array array;
        if (document.get_array().get(array)) return fail("an unfinished text");
        int count = 0;
        return readElements(array, [&](ondemand::value next) {
            return ++count == 1 ? read(next, type, into) : fail("more text behind the value");
        });
    }

  private:
    // Returns false so that callers can fail in one return statement. A later, more general
    // message doesn't replace the first one.
    bool fail(std::string_view what) {
        if (message.empty()) message = what;
        return false;
    }
    // Quotes at most 40 characters of what was found, since a token can be a very long string.
    bool fail(std::string_view expected, ondemand::value value) {
        std::string_view found = value.raw_json_token();
        return fail(std::string(expected) + " expected, not " + std::string(found.substr(0, 40)));
    }

    // Also notes the answer in foundNull, which readField looks at after the value has been read.
    bool isNull(ondemand::value value) {
        if (value.is_null().get(foundNull)) foundNull = false;
        return foundNull;
    }

    // Takes numbers as well: 0 is false, any other, such as 2, is true. Null counts as read and
    // leaves `into` as it was.
    bool readFlag(ondemand::value value, bool& into) {
        if (value.get_bool().get(into) == simdjson::SUCCESS || isNull(value)) return true;
        double number = 0;
        if (value.get_double().get(number)) return fail("true or false", value);
        into = number != 0;
        return true;
    }

    // Reads at 64 bits with the signedness of T and narrows only after a check of the range, so
    // that 300 for an int8_t is an error and doesn't wrap around to 44.
    template <class T>
    bool readInteger(ondemand::value value, void* into) {
        using Wide = std::conditional_t<std::is_signed_v<T>, int64_t, uint64_t>;
        Wide number = 0;
        if (!readWide(value, number)) {
            // Null is a success that leaves the number as it was.
            if (isNull(value)) return true;
            double decimal = 0;  // 7.0 is an integer too
            // The upper limit is excluded because the largest 64-bit integers have no exact
            // double. For int64_t it is 2^63, one more than the maximum; a decimal of that size
            // must not reach the cast, whose result would be undefined.
            if (!readNumber(value, decimal) || decimal != std::trunc(decimal) ||
                decimal < static_cast<double>(std::numeric_limits<Wide>::min()) ||
                decimal >= std::ldexp(1.0, std::numeric_limits<Wide>::digits))
                return fail("an integer", value);
            number = static_cast<Wide>(decimal);
        }
        if (number < std::numeric_limits<T>::min() || number > std::numeric_limits<T>::max())
            return fail("a smaller number", value);
        *static_cast<T*>(into) = static_cast<T>(number);
        return true;
    }

    // simdjson's code for success is 0, so `!` means that the number was read. The second try
    // takes a number in quotes, such as "12".
    static bool readWide(ondemand::value value, int64_t& number) {
        return !value.get_int64().get(number) || !value.get_int64_in_string().get(number);
    }
    static bool readWide(ondemand::value value, uint64_t& number) {
        return !value.get_uint64().get(number) || !value.get_uint64_in_string().get(number);
    }

    // Also takes a number that stands in quotes.
    static bool readNumber(ondemand::value value, double& number) {
        if (value.get_double().get(number) == simdjson::SUCCESS) return true;
        return value.get_double_in_string().get(number) == simdjson::SUCCESS;
    }

    // A null leaves the number as it was.
    template <class T>
    bool readDecimal(ondemand::value value, void* into) {
        double number = 0;
        if (!readNumber(value, number)) return isNull(value) || fail("a number", value);
        // Checked before narrowing: 1e39 fits a double but not a float, whose maximum is about
        // 3.4e38.
        if (std::abs(number) > std::numeric_limits<T>::max()) return fail("a smaller number", value);
        *static_cast<T*>(into) = static_cast<T>(number);
        return true;
    }

    // Takes any scalar. Null empties the text, while the readers of numbers leave their value
    // alone.
    bool readText(ondemand::value value, std::string& into) {
        std::string_view text;
        if (value.get_string().get(text) == simdjson::SUCCESS) {
            into.assign(text);
            return true;
        }
        if (isNull(value)) {
            into.clear();
            return true;
        }
        // Numbers and flags become text through JsonValue: 1.50 stays "1.50", as its digits are
        // kept, and true becomes "True".
        JsonValue scalar;
        if (!readScalar(value, scalar)) return fail("a text", value);
        into = scalar.text();
        return true;
    }

    // A date must be a string that parseDate understands. Null leaves the old date.
    bool readDate(ondemand::value value, DateTime& into) {
        std::string_view text;
        if (value.get_string().get(text)) return isNull(value) || fail("a date", value);
        std::optional<DateTime> date = parseDate(text);
        if (!date) return fail("a date", value);
        into = *date;
        return true;
    }

    // Tries the containers first, then null. A plain scalar is left over at the end, and only a
    // JsonValue can hold one.
    bool readNested(ondemand::value value, const Type& type, void* into) {
        ondemand::object object;
        if (value.get_object().get(object) == simdjson::SUCCESS) return readObject(object, type, into);
        ondemand::array array;
        if (value.get_array().get(array) == simdjson::SUCCESS) return readArray(array, type, into);
        if (isNull(value)) {
            // A type without a reset function keeps its value when null stands in the text.
            if (type.reset) type.reset(into);
            return true;
        }
        if (type.kind == Kind::json) return readScalar(value, *static_cast<JsonValue*>(into));
        return fail(type.kind == Kind::map || type.kind == Kind::object ? "an object" : "a list", value);
    }

    bool readArray(ondemand::array& array, const Type& type, void* into) {
        if (type.kind == Kind::list) {
            // The list is reset first, so that elements of an earlier, longer content don't remain
            // behind the new ones.
            type.reset(into);
            const Type& element = type.element();
            size_t count = 0;
            return readElements(array, [&](ondemand::value next) {
                // The list makes or finds the place for each index itself. If it has none, as when
                // its length is limited, the text is too long for it.
                void* slot = type.list->slot(into, count++);
                return slot ? read(next, element, slot) : fail("a shorter list expected");
            });
        }
        if (type.kind == Kind::flags) {
            // std::vector<bool> packs its elements into bits, so there is no bool to point to.
            // Each is read into a local one and then appended. It starts as false, which is
            // therefore what a null element gives.
            auto& flags = *static_cast<std::vector<bool>*>(into);
            flags.clear();
            return readElements(array, [&](ondemand::value next) {
                bool flag = false;
                if (!readFlag(next, flag)) return false;
                flags.push_back(flag);
                return true;
            });
        }
        if (type.kind == Kind::json) {
            // emplace discards whatever the value held. Nested arrays fill lists of their own, so
            // the pointer to the new element stays good while it is read.
            auto& list = static_cast<JsonValue*>(into)->content.emplace<JsonValue::List>();
            return readElements(array,
                                [&](ondemand::value next) { return read(next, type, &list.emplace_back()); });
        }
        return fail("no list expected here");
    }

    // A map is reset before it is filled and a JsonValue gets new members, but an object is not
    // cleared: fields that the text leaves out keep their values.
    bool readObject(ondemand::object& object, const Type& type, void* into) {
        if (type.kind == Kind::object) return readFields(object, type.describe(), into);
        if (type.kind == Kind::map) {
            type.reset(into);
            return readEntries(object, type.element(),
                               [&](std::string_view key) { return type.map->slot(into, key); });
        }
        if (type.kind == Kind::json) {
            auto& members = static_cast<JsonValue*>(into)->content.emplace<JsonValue::Members>();
            return readEntries(object, type, [&](std::string_view key) { return &members[key]; });
        }
        return fail("no object expected here");
    }

    // `slot` gives the place for the value under a key, or nullptr.
    template <class Slot>
    bool readEntries(ondemand::object& object, const Type& type, Slot slot) {
        // The key must be unescaped, as it is kept or compared as text. The place is asked for
        // before the value is read, and the value is then written straight into it.
        return readMembers(object, [&](ondemand::field& member) {
            std::string_view key;
            if (member.unescaped_key().get(key)) return fail("a broken key");
            void* into = slot(key);
            return into ? read(member.value(), type, into) : fail("no such key: " + std::string(key));
        });
    }

    // Goes through the members of the text, not through the fields. With the fields a, b, c and a
    // text that holds a and c, b is expected when c comes; the search finds c at index 2, and
    // `expected` becomes 3. If a member comes twice, both are read in turn.
    bool readFields(ondemand::object& object, const ClassInfo& info, void* into) {
        const std::vector<Field>& fields = info.fields;
        size_t expected = 0;  // most texts hold the members in the order of the list
        return readMembers(object, [&](ondemand::field& member) {
            const Field* field = nullptr;
            // Compares the raw key without decoding escapes, which is quick. A key written with
            // escapes doesn't match here and is decoded in the search.
            if (expected < fields.size() && member.key().unsafe_is_equal(fields[expected].name))
                field = &fields[expected];
            else
                field = findOutOfOrder(member, info, expected);
            // Unknown members are passed over, and the same field stays expected. simdjson skips
            // the unread value when the loop goes on.
            if (!field) return true;
            expected = field - fields.data() + 1;
            if (readField(member.value(), *field, into)) return true;
            message.insert(0, std::string(field->name) + ": ");
            return false;
        });
    }

    // The rows of a table leave out or reorder the same members: what stood in place of a field the last time
    // is tried before the search.
    static const Field* findOutOfOrder(ondemand::field& member, const ClassInfo& info, size_t expected) {
        // A small cache for each thread, so it needs no lock. Its index comes from the address of
        // the expected field, so neighbouring fields get neighbouring entries.
        thread_local std::array<const Field*, 512> foundInstead{};
        const Field* first = info.fields.data();
        const size_t place = reinterpret_cast<uintptr_t>(first + expected) / sizeof(Field);
        const Field*& found = foundInstead[place % foundInstead.size()];
        // Different classes can share an entry, as places 88 and 600 both give 88. A found field
        // counts only if it lies in this class's list, and its name is compared as well.
        const bool isOfThisClass = found >= first && found < first + info.fields.size();
        if (isOfThisClass && member.key().unsafe_is_equal(found->name)) return found;
        std::string_view key;
        // The result must point into info.fields, since readFields works out the next expected
        // index from it. An unknown name stores nullptr, which never passes the test above, so it
        // is searched for again each time.
        return found = member.unescaped_key().get(key) ? nullptr : info.field(key);
    }

    // Fields without accessor are read in place. One with an accessor but no `put` can't be set,
    // so its member is ignored without an error.
    bool readField(ondemand::value value, const Field& field, void* object) {
        void* place = field.in(object);
        if (!field.accessor) return read(value, *field.type, place);
        if (!field.accessor->put) return true;
        bool isGood = true;
        field.accessor->set(place, [&](void* argument) {
            // Cleared because an earlier value may have left it true, which would make this one
            // look like null.
            foundNull = false;
            isGood = read(value, *field.accessor->put, argument);
            // A null leaves flags and numbers unread, so the argument would hold nothing from the
            // text; the result false tells the accessor so. The comparison relies on the order of
            // the values in Kind.
            bool isUnchanged = foundNull && field.accessor->put->kind <= Kind::float64;
            return isGood && !isUnchanged;
        });
        // Null is no failure. Only a value that could not be read makes this false.
        return isGood;
    }

    // `each` gets every element and returns false to end the reading.
    template <class Each>
    bool readElements(ondemand::array& array, Each each) {
        // On failure `depth` is not counted down again. That does no harm, because the first
        // failure ends the whole reading and a Reader serves one text.
        if (++depth > DEEPEST) return fail("nested too deeply");
        for (auto element : array) {
            ondemand::value next;
            if (simdjson::error_code error = element.get(next)) return fail(simdjson::error_message(error));
            if (!each(next)) return false;
        }
        --depth;
        return true;
    }

    // The counterpart of readElements for objects; both count towards the same depth, so {"a":[1]}
    // is two levels deep.
    template <class Each>
    bool readMembers(ondemand::object& object, Each each) {
        if (++depth > DEEPEST) return fail("nested too deeply");
        for (auto member : object) {
            ondemand::field next;
            if (simdjson::error_code error = std::move(member).get(next))
                return fail(simdjson::error_message(error));
            if (!each(next)) return false;
        }
        --depth;
        return true;
    }

    // Finds out the type from the text itself. Arrays and objects fail at the last attempt, which
    // expects a number.
    bool readScalar(ondemand::value value, JsonValue& into) {
        bool flag = false;
        double number = 0;
        std::string_view text;
        if (value.get_string().get(text) == simdjson::SUCCESS) {
            into.content = std::string(text);
        } else if (value.get_bool().get(flag) == simdjson::SUCCESS) {
            into.content = flag;
        } else {
            text = value.raw_json_token();
            // The double only proves that this is a number. The digits are stored as they stand,
            // so 0.10 and integers beyond 2^53 lose nothing.
            if (value.get_double().get(number)) return fail("a value", value);
            // The raw token reaches up to the next one and so can end in blanks.
            text = text.substr(0, text.find_last_not_of(" \t\r\n") + 1);
            into.content = JsonValue::Number{std::string(text)};
        }
        return true;
    }

    // How many arrays and objects are open at the moment.
    int depth = 0;
    // What the latest call of isNull found, perhaps for a value deep inside another one.
    bool foundNull = false;
};

// What simdjson needs for a text. Kept for the next one, unless it has grown large.
struct Workspace {
    // From this length on a workspace is dropped after use, so that one large text doesn't hold
    // its memory for the rest of the thread's life.
    static constexpr size_t LARGE = 1 << 20;
    ondemand::parser parser;
    std::string copy;
};
// Empty while a text is being read, and before the first one.
thread_local std::unique_ptr<Workspace> spareWorkspace;

JsonResult failure(std::string message) {
    return {JsonResult::Outcome::failure, std::move(message)};
}

// Texts in single quotes are rewritten; inside them only the two quotes change places.
std::string withDoubleQuotes(std::string_view text) {
    // {'a':'say "it\'s"'} becomes {"a":"say \"it's\""}. Text in double quotes passes through the
    // same loop unchanged, including any single quotes in it.
    std::string result;
    char quote = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        if (quote && c == '\\' && i + 1 < text.size()) {
            // An escape is taken as a pair, so an escaped quote doesn't end the text. JSON has no
            // escape for the single quote, so that one loses its backslash.
            if (text[++i] != '\'') result += c;
            result += text[i];
        } else if (c == quote || (!quote && (c == '\'' || c == '"'))) {
            quote = quote ? 0 : c;
            result += '"';
        } else {
            if (c == '"') result += '\\';
            result += c;
        }
    }
    return result;
}

// simdjson reads a few bytes beyond the text, though it makes nothing of them. That is harmless within a page
// of memory.
bool isPadded([[maybe_unused]] std::string_view text) {
#if __has_feature(address_sanitizer)
    // The sanitizer would report the bytes read beyond the text, so here every text is copied.
    return false;
#else
    constexpr uintptr_t SMALLEST_PAGE = 4096;
    // The address of the last byte, so the text must not be empty. With 64 bytes of padding, an
    // offset of 4000 within the page passes (4064), while 4032 comes to 4096 and calls for a copy.
    uintptr_t last = reinterpret_cast<uintptr_t>(text.data()) + text.size() - 1;
    return last % SMALLEST_PAGE + simdjson::SIMDJSON_PADDING < SMALLEST_PAGE;
#endif
}

// Needs a text that is not empty and has no blanks around it, because the first character decides
// how it is read.
JsonResult readTrimmed(std::string_view text, const Type& type, void* into) {
    // Moving it out leaves the spare empty, so a nested read makes its own workspace and doesn't
    // overwrite the parser and copy in use here.
    auto workspace = std::move(spareWorkspace);  // a setter may read another text meanwhile
    if (!workspace) workspace = std::make_unique<Workspace>();
    bool isSingle = text[0] != '{' && text[0] != '[';
    if (isSingle || !isPadded(text)) {
        // Room for the two brackets and the padding. The reserve is what makes the bytes behind
        // the text belong to the string, as the padded view below claims.
        workspace->copy.reserve(text.size() + 2 + simdjson::SIMDJSON_PADDING);
        workspace->copy.assign(isSingle ? "[" : "").append(text).append(isSingle ? "]" : "");
        text = workspace->copy;
    }

    ondemand::document document;
    simdjson::padded_string_view padded(text.data(), text.size(), text.size() + simdjson::SIMDJSON_PADDING);
    if (simdjson::error_code error = workspace->parser.iterate(padded).get(document))
        return failure(simdjson::error_message(error));
    Reader reader;
    if (!(isSingle ? reader.readSingle(document, type, into) : reader.readRoot(document, type, into)))
        return failure(reader.message);
    // A complete value can be followed by something else, as in {} {}. This shows only after
    // reading, so the target has been filled by then.
    if (document.current_location().error() != simdjson::OUT_OF_BOUNDS)
        return failure("more text behind the value");
    // Replaces a workspace that a nested read may have left here. After a failure or an exception
    // this is not reached, and the next read starts with a new one.
    if (text.size() < Workspace::LARGE) spareWorkspace = std::move(workspace);
    return {};
}

}  // namespace

// Blank text and a bare null give the outcome `nothing` and leave the target untouched.
JsonResult readJson(std::string_view text, const Type& type, void* into) {
    constexpr std::string_view spaces = " \t\r\n";
    size_t start = text.find_first_not_of(spaces);
    if (start == text.npos) return {JsonResult::Outcome::nothing, {}};
    text = text.substr(start, text.find_last_not_of(spaces) + 1 - start);
    if (text == "null") return {JsonResult::Outcome::nothing, {}};

    std::string rewritten;
    // The first quote decides for the whole text. {"a":"it's"} begins with a double one and is
    // read as it is, without the cost of a rewritten copy.
    size_t quote = text.find_first_of("'\"");
    // `text` is only a view, so `rewritten` has to live until the reading is over.
    if (quote != text.npos && text[quote] == '\'') text = rewritten = withDoubleQuotes(text);
    try {
        return readTrimmed(text, type, into);
    } catch (const std::exception& error) {  // a setter's
        return failure(error.what());
    }
}

// -- Writing --

namespace {

// Copies stretches without special characters in one piece; `written` is where the next stretch
// begins.
void writeText(std::string& to, std::string_view text) {
    to += '"';
    size_t written = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        // Unsigned, so that the bytes of UTF-8 beyond ASCII count as above the blank and pass
        // unchanged.
        unsigned char c = text[i];
        if (c >= ' ' && c != '"' && c != '\\') continue;
        to.append(text, written, i - written);
        written = i + 1;
        constexpr std::string_view controls = "\b\f\n\r\t\"\\";
        // The position in this list is also that of the letter below: a line feed is at 2, where
        // "bfnrt" has its n.
        size_t known = controls.find(static_cast<char>(c));
        if (known != controls.npos) {
            to += '\\';
            to += "bfnrt\"\\"[known];
        } else {
            constexpr char digits[] = "0123456789abcdef";
            to.append("\\u00").append({digits[c >> 4], digits[c & 15]});
        }
    }
    to.append(text, written).append("\"");
}

template <class T>
void writeInteger(std::string& to, const void* value) {
    // The longest 64-bit integers take 20 characters, sign included, so to_chars can't run out of
    // room.
    char digits[24];
    to.append(digits, std::to_chars(digits, digits + sizeof digits, *static_cast<const T*>(value)).ptr);
}

// Numbers go out with the digits they came in with, so reading and writing a value doesn't round
// it.
void writeAny(std::string& to, const JsonValue& value) {
    if (auto* flag = std::get_if<bool>(&value.content)) {
        to += *flag ? "true" : "false";
    } else if (auto* number = std::get_if<JsonValue::Number>(&value.content)) {
        to += number->digits;
    } else if (auto* text = std::get_if<std::string>(&value.content)) {
        writeText(to, *text);
    } else if (auto* list = value.list()) {
        writeJson(to, typeOf<JsonValue::List>, list);
    } else if (auto* members = value.members()) {
        writeJson(to, typeOf<JsonValue::Members>, members);
    } else {
        to += "null";
    }
}

void writeField(std::string& to, const Field& field, const void* object) {
    const void* place = field.in(object);
    if (!field.accessor) return writeJson(to, *field.type, place);
    // The getter hands its value to a callback, so the value needs to live only during the call.
    // It is written by the type `got`, while reading uses `put`.
    field.accessor->get(const_cast<void*>(place),
                        [&](const void* value) { writeJson(to, *field.accessor->got, value); });
}

void writeObject(std::string& to, const ClassInfo& info, const void* object) {
    to += '{';
    for (const Field& field : info.fields) {
        // A property that can only be set has nothing to write.
        if (field.accessor && !field.accessor->get) continue;
        // Skipped fields make an index useless for placing commas. Right after the opening brace
        // the string ends in it, and no written value ends that way.
        if (to.back() != '{') to += ',';
        writeText(to, field.name);
        to += ':';
        writeField(to, field, object);
    }
    to += '}';
}

void writeList(std::string& to, const Type& type, const void* list) {
    const Type& element = type.element();
    size_t size = type.list->size(list);
    to += '[';
    for (size_t i = 0; i < size; ++i) {
        if (i) to += ',';
        writeJson(to, element, type.list->at(list, i));
    }
    to += ']';
}

void writeMap(std::string& to, const Type& type, const void* map) {
    const Type& element = type.element();
    bool isFirst = true;
    to += '{';
    // The map calls back for each entry and gives no index, so a flag tells the first one, which
    // gets no comma before it.
    type.map->each(map, [&](std::string_view key, const void* value) {
        if (!std::exchange(isFirst, false)) to += ',';
        writeText(to, key);
        to += ':';
        writeJson(to, element, value);
    });
    to += '}';
}

}  // namespace

// Appends and leaves what `to` already holds, which lets the helpers call it for nested values
// without temporary strings.
void writeJson(std::string& to, const Type& type, const void* value) {
    switch (type.kind) {
        case Kind::flag:
            to += *static_cast<const bool*>(value) ? "true" : "false";
            return;
        case Kind::int8:
            return writeInteger<int8_t>(to, value);
        case Kind::int16:
            return writeInteger<int16_t>(to, value);
        case Kind::int32:
            return writeInteger<int32_t>(to, value);
        case Kind::int64:
            return writeInteger<int64_t>(to, value);
        case Kind::uint8:
            return writeInteger<uint8_t>(to, value);
        case Kind::uint16:
            return writeInteger<uint16_t>(to, value);
        case Kind::uint32:
            return writeInteger<uint32_t>(to, value);
        case Kind::uint64:
            return writeInteger<uint64_t>(to, value);
        case Kind::float32:
            return writeFloat(to, *static_cast<const float*>(value));
        case Kind::float64:
            return writeDouble(to, *static_cast<const double*>(value));
        case Kind::text:
            return writeText(to, *static_cast<const std::string*>(value));
        case Kind::date:
            to += '"';
            writeDate(to, *static_cast<const DateTime*>(value));
            to += '"';
            return;
        case Kind::enumeration:
            // Written as its element type, the same one through which it is read.
            return writeJson(to, type.element(), value);
        case Kind::json:
            return writeAny(to, *static_cast<const JsonValue*>(value));
        case Kind::flags: {
            to += '[';
            for (bool flag : *static_cast<const std::vector<bool>*>(value)) to += flag ? "true," : "false,";
            // Takes off the last comma. For an empty vector the string ends in the bracket, which
            // stays.
            if (to.back() == ',') to.pop_back();
            to += ']';
            return;
        }
        case Kind::list:
            return writeList(to, type, value);
        case Kind::map:
            return writeMap(to, type, value);
        case Kind::holder:
            // An empty holder becomes null, which resets the holder when it is read back inside
            // another value.
            if (const void* held = type.holder->get(value)) return writeJson(to, type.element(), held);
            to += "null";
            return;
        case Kind::object:
            return writeObject(to, type.describe(), value);
        case Kind::reference:
        case Kind::event:
        case Kind::asset:
        case Kind::other:
            // The name and colon of a field may already be written, so something valid must
            // follow.
            to += "null";
            return;
    }
}

// Gives nullptr if this value is no object, so callers needn't ask for its type first.
const JsonValue* JsonValue::member(std::string_view name) const {
    const Members* all = members();
    return all ? all->get(name) : nullptr;
}

// Meant for use as plain text: strings come without quotes or escapes, flags with a capital
// letter, and no value at all as "". Lists and objects come as JSON.
std::string JsonValue::text() const {
    if (isNone()) return "";
    if (auto* flag = std::get_if<bool>(&content)) return *flag ? "True" : "False";
    if (auto* number = std::get_if<Number>(&content)) return number->digits;
    if (auto* text = std::get_if<std::string>(&content)) return *text;
    return writeJson(*this);
}

}  // namespace engine
