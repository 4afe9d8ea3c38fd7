#pragma once

#include <string>

#include "engine/media/VideoClip.h"

// A film of 32 x 16 pixels and 25 pictures a second that is black for its first second and white from then
// on.
inline engine::AssetPtr<engine::VideoClip> sampleFilm(int pictures) {
    std::string bytes = "YUV4MPEG2 W32 H16 F25:1 Ip A1:1 C420jpeg\n";
    for (int i = 0; i < pictures; ++i)
        bytes +=
            "FRAME\n" + std::string(32 * 16, i < 25 ? '\x10' : '\xEB') + std::string(32 * 16 / 2, '\x80');
    return std::make_shared<engine::VideoClip>(bytes);
}
