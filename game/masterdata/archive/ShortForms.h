#pragma once

#include "engine/base/Json.h"

// Writes out the short forms that spare a table's author the repetitions. They stand in any list, in place of
// rows:
//
//     {"rare": 1, "$rows": [{"id": 1}, {"id": 2, "rare": 3}]}     rows that share what they don't set
//     {"curve": 1, "$each": {"level": {"from": 1}, "total": [10, 30]}}     rows by columns; "to", "step"
//     {"$figure": "wren", "icon": "$(figure)_icon"}      a word that the texts of the row use
//     {"$keys": {"max_{a,b}": 5, "tab_{x,y}": "tab$1"}}    rows of a configuration; $1 is the first choice
//     {"bundle": "ui", "$screens": ["shop", "profile:card"]}     the keys of each screen's bundle and asset
//
// "$screens" may also give the asset of each key, as an object. "$note" is for the reader. Throws
// std::runtime_error where a short form is misspelt.
engine::JsonValue ExpandShortForms(const engine::JsonValue& table);
