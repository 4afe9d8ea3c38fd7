#pragma once

#include <string>

#include "game/masterdata/language/LanguageDictionary.h"

// The captions of the game by key, and the choice of the player's language in every text. Until the tables
// are loaded, only the built-in system captions answer.
namespace LanguageLoader {

// Loads the captions of the archive or, before there is one, the built-in ones.
void InitLanguageFile(bool isInitByManager);

// A missing caption shows as its key in quotes. A key that ends in "@" differs from edition to edition.
std::string GetCaption(const std::string& captionID);
std::string GetSystemCaption(const std::string& captionID);
std::string GetEmptyCaption(const std::string& captionID);
bool IsEmptyCaption(const std::string& captionID);
bool IsEmptyCaption(const std::string& key, const std::string& cap);

// The text of the player's language or of the one that stands in for it, else "".
std::string GetCaption(const LanguageDictionary& dictionary);

// All languages of a caption, for rows that borrow it.
LanguageDictionary GetDataByKey(const std::string& key);

// A text of the server: "@{…}" is a language dictionary, "#key" a caption, anything else is shown as it is.
std::string ProcessString(const std::string& value);

// The number of the player's language in a text like {"en":12}, or -1.
int ProcessStringToInt(const std::string& value);

}  // namespace LanguageLoader
