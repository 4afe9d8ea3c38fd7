#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Dictionary.h"

// How the client turns a configured link into the address that it opens, and which of two versions is newer.
namespace MiscUtilities {

using QueryTexts = engine::Dictionary<std::string, std::string>;

// What must stand before a further query parameter: "?", "&" or nothing.
std::string CheckPrepos(std::string_view origURL);

// A link is an address or a JSON object from language tag to address. webURL becomes the address of the
// present language, even if that is no web address.
bool IsWebviewURL(const std::string& _url, std::string& webURL);

// Adds the player's context as query parameters; those that the address has already stay as they are.
std::string AppendNeededURL(const std::string& URL);

// Answers once, with the rebuilt address and all query parameters of the given one.
using AddressCallback = std::function<void(const std::string& url, const QueryTexts& query)>;
void ProcessingURL(const std::string& URL, const AddressCallback& callback);

// The address with the parameters of the collection and its own, without those that only steer the client. Of
// a name in both, or of a repeated one, the first value stays.
std::string RebuildURL(const std::string& URL, QueryTexts collection = {});

// Is the client's version lower than (-1), equal to (0) or higher than (1) the server's? Any of the listed
// answers will do.
bool CheckClientVersionIs(const std::vector<int>& checkType);

}  // namespace MiscUtilities
