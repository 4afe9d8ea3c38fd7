#pragma once

#include <string>

// Keeps or cuts the tagged passages of a text. The marks of a tag come from the configuration.
namespace HTMLlikeParser {

// Takes out the marks and leaves what stands between them.
std::string KeepContent(const std::string& content, const std::string& tag);

// Puts the replacement in place of each passage. From a start mark on that has no end mark behind it, the
// text stays as it is.
std::string RemoveContent(const std::string& content, const std::string& tag,
                          const std::string& replaceTo = "");

}  // namespace HTMLlikeParser
