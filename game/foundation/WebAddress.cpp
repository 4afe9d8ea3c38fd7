/*
 * Reads the query of an address by parsing it, and writes parameters back as encoded text.
 * AppendNeededURL leaves the given text as it is and only inserts into it, while RebuildURL starts
 * again from the bare page and a merged set of parameters. ProcessingURL passes on what RebuildURL
 * makes, together with the unfiltered query. The version check stands apart and compares the
 * configured game version with the one that the hooks report for the server.
 */
#include "game/foundation/WebAddress.h"

#include <algorithm>
#include <array>
#include <optional>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/base/Url.h"
#include "game/foundation/FoundationHooks.h"
#include "game/foundation/ProjectConfig.h"
#include "game/foundation/SystemConfig.h"

namespace MiscUtilities {

namespace {

// An address that cannot be parsed counts as having no parameters.
bool HasParameter(const std::string& address, std::string_view name) {
    const auto url = engine::parseUrl(address);
    return url && std::any_of(url->query.begin(), url->query.end(),
                              [&](const auto& pair) { return pair.first == name; });
}

// Before a fragment, where the server sees it.
void AddParameter(std::string& address, std::string_view name, std::string_view value) {
    // Without a fragment, find gives npos and the minimum turns it into the length, so the text
    // goes to the end. "p?a=1#top" becomes "p?a=1&b=2#top"; a "?" inside the fragment does not
    // count for the separator.
    const size_t end = std::min(address.find('#'), address.size());
    const std::string before = address.substr(0, end);
    address.insert(end,
                   CheckPrepos(before) + engine::encodeUrlText(name) + "=" + engine::encodeUrlText(value));
}

std::string ConfigText(std::string_view key) {
    const std::string* text = SystemConfig::instance().global().get(key);
    return text ? *text : "";
}

// Places compare as numbers, so "1.10" gives {1, 10, 0} and ranks above "1.9". A place that is
// absent or no number counts as 0, and places after the third are ignored.
std::array<int, 3> VersionPlaces(std::string_view version) {
    std::array<int, 3> places{};
    const auto parts = engine::split(version, ".");
    for (size_t i = 0; i < std::min(parts.size(), places.size()); ++i)
        places[i] = engine::parseInt(parts[i]).value_or(0);
    return places;
}

}  // namespace

std::string CheckPrepos(std::string_view origURL) {
    if (origURL.ends_with('?')) return "";
    return origURL.find('?') != std::string_view::npos ? "&" : "?";
}

bool IsWebviewURL(const std::string& _url, std::string& webURL) {
    webURL.clear();
    if (_url.starts_with("http")) {
        webURL = _url;
        return true;
    }
    QueryTexts addressOfLanguage;
    // On this way out webURL is still empty.
    if (!engine::readJson(_url, addressOfLanguage).hasValue() || addressOfLanguage.empty()) return false;
    webURL = foundationHooks.captionOfTexts(addressOfLanguage);
    return webURL.starts_with("http");
}

std::string AppendNeededURL(const std::string& URL) {
    if (URL.empty()) return "";

    std::string address = URL;
    // An absent value leaves its parameter out, but an empty text still adds the name.
    auto add = [&](std::string_view name, const std::optional<std::string>& value) {
        if (value && !HasParameter(URL, name)) AddParameter(address, name, *value);
    };
    const auto player = foundationHooks.playerIDs();
    add("server", ConfigText("game_server_address"));
    add("port", ConfigText("game_server_port"));
    add("uid", player.uid);
    add("publicid", player.publicID);
    if (player.deviceID) add("im", player.deviceID->size() > 8 ? player.deviceID->substr(0, 8) : "");
    add("lang", foundationHooks.languageTag());
    if (!ProjectConfig::SYMBOL.empty()) add("symbol", ProjectConfig::SYMBOL);
    // Drawn anew on each call, so two results for the same link usually differ and do not serve as
    // a key.
    add("randommagic", std::to_string(engine::generalRandom().range(0, 9'999'999)));
    add("isAdult", ProjectConfig::isAdult ? "1" : "0");
    return address;
}

void ProcessingURL(const std::string& URL, const AddressCallback& callback) {
    if (!callback) return;
    if (URL.empty()) return callback("", {});

    const auto url = engine::parseUrl(URL);
    if (!url) {
        engine::logError("[ProcessingURL] Parser Uri Error: " + URL);
        // An address that cannot be parsed still gets its answer: the unchanged text and an empty
        // query.
        return callback(URL, {});
    }
    QueryTexts query;
    for (const auto& [name, value] : url->query) query.try_emplace(name, value);
    callback(RebuildURL(URL), query);
}

std::string RebuildURL(const std::string& URL, QueryTexts collection) {
    if (URL.empty()) return "";

    const auto url = engine::parseUrl(URL);
    if (!url) {
        engine::logError("[RebuildURL] Parser Uri Error: " + URL);
        return URL;
    }
    // The collection is filled first, so its value wins over the address's own: a=1 in the
    // collection and a=2 in the address give a=1.
    for (const auto& [name, value] : url->query) collection.try_emplace(name, value);
    // Comes after the merge, so that a skipped name goes whichever side it came from.
    for (const auto& name : ProjectConfig::URL_SKIP_QUERYKEY) collection.erase(name);

    std::string address = url->page;
    for (const auto& [name, value] : collection) AddParameter(address, name, value);
    return address;
}

// An empty list matches nothing. Lower and higher go by the numeric places, equality by the whole
// text.
bool CheckClientVersionIs(const std::vector<int>& checkType) {
    auto isAsked = [&](int type) {
        return std::find(checkType.begin(), checkType.end(), type) != checkType.end();
    };
    const std::string client = ConfigText("game_version");
    const std::string server = foundationHooks.serverVersion();
    if (isAsked(-1) && VersionPlaces(client) < VersionPlaces(server)) return true;
    if (isAsked(1) && VersionPlaces(client) > VersionPlaces(server)) return true;
    return isAsked(0) && client == server;
}

}  // namespace MiscUtilities
