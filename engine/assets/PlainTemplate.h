#pragma once

#include <string>
#include <string_view>

namespace engine {

// A template for a component class, written from its field list: for tests that open a screen, and for
// authors to start from. Each field that refers to a component gets an object of its name, each operation
// without parameters a button, all in one column.
//
// `overrides` is a JSON object: "title" or, in a part of the screen, "rewards/title" names a field. It gives
// the value, or for a reference the class to use instead of the field's own; null leaves the field out.
std::string plainTemplate(std::string_view className, std::string_view overrides = "{}");

}  // namespace engine
