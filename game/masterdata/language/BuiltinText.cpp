/*
 * Reads a built-in resource; a missing and an unreadable one both give "".
 */
#include "game/masterdata/language/BuiltinText.h"

#include "engine/base/Files.h"

std::string BuiltinText(const std::string& path) {
    const auto file = engine::findResource(path);
    return file ? engine::readText(*file).value_or("") : "";
}
