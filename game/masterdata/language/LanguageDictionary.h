#pragma once

#include <string>

#include "engine/base/Dictionary.h"

// A text for the player in several languages, by language tag. LanguageLoader::GetCaption picks the player's.
using LanguageDictionary = engine::Dictionary<std::string, std::string>;
