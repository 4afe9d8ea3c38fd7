#pragma once

// Which web page "GetWebviewContent" asks for.
struct WebViewParam {
    enum class type { none = -1, oshirase = 0 };  // oshirase: the announcements
    enum class state { none = -1, correct_time = 0 };
};
