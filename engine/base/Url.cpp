/*
 * Takes addresses apart and escapes text with libcurl. parseUrl lets a CURLU handle split the
 * address, then cuts the query into pairs itself and decodes each name and value last, so that an
 * escaped "&" or "=" can't split a pair. Texts that libcurl allocates are held as CurlText, which
 * frees them with curl_free.
 */
#include "engine/base/Url.h"

#include <algorithm>
#include <curl/curl.h>
#include <memory>

namespace engine {
namespace {

using CurlText = std::unique_ptr<char, void (*)(void*)>;

std::string part(CURLU* url, CURLUPart which) {
    char* text = nullptr;
    // A part that the address lacks is an error for libcurl and becomes "" here.
    if (curl_url_get(url, which, &text, 0) != CURLUE_OK) return "";
    return CurlText(text, curl_free).get();
}

std::string decoded(std::string_view text) {
    std::string plain(text);
    // Before unescaping, so that an escaped plus survives: "a+b%2Bc" becomes "a b+c".
    std::replace(plain.begin(), plain.end(), '+', ' ');
    int length = 0;
    const CurlText result(curl_easy_unescape(nullptr, plain.data(), plain.size(), &length), curl_free);
    return {result.get(), static_cast<size_t>(length)};
}

}  // namespace

std::optional<Url> parseUrl(std::string_view address) {
    const std::unique_ptr<CURLU, void (*)(CURLU*)> url(curl_url(), curl_url_cleanup);
    // c_str() would end at the zero, and only the front would be parsed.
    if (address.find('\0') != address.npos) return std::nullopt;
    if (curl_url_set(url.get(), CURLUPART_URL, std::string(address).c_str(),
                     CURLU_NON_SUPPORT_SCHEME | CURLU_URLENCODE) != CURLUE_OK)
        return std::nullopt;

    Url result;
    result.scheme = part(url.get(), CURLUPART_SCHEME);
    result.host = part(url.get(), CURLUPART_HOST);
    result.fragment = part(url.get(), CURLUPART_FRAGMENT);
    const std::string query = part(url.get(), CURLUPART_QUERY);
    for (size_t start = 0; start < query.size();) {
        const size_t end = std::min(query.find('&', start), query.size());
        const auto pair = std::string_view(query).substr(start, end - start);
        const size_t equals = std::min(pair.find('='), pair.size());
        // "a=1&&b" gives ("a", "1") and ("b", ""): empty pairs are skipped, and a name without "="
        // gets an empty value.
        if (!pair.empty())
            result.query.emplace_back(decoded(pair.substr(0, equals)),
                                      decoded(pair.substr(std::min(equals + 1, pair.size()))));
        start = end + 1;
    }
    // Only after both have been read above, since this removes them from the handle.
    curl_url_set(url.get(), CURLUPART_QUERY, nullptr, 0);
    curl_url_set(url.get(), CURLUPART_FRAGMENT, nullptr, 0);
    result.page = part(url.get(), CURLUPART_URL);
    return result;
}

std::string encodeUrlText(std::string_view text) {
    if (text.empty()) return "";  // for which libcurl would measure the text itself
    return CurlText(curl_easy_escape(nullptr, text.data(), text.size()), curl_free).get();
}

}  // namespace engine
