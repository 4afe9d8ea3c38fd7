/*
 * Keeps captions, texts and pictures in parallel lists and shows one index of them; SetupFromData
 * fills the lists, and Refresh draws them.
 */
#include "game/lobby/tutorial/Pager.h"

#include "game/foundation/SceneHelpers.h"
#include "game/lobby/banners/BannerPicture.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

template <class T>
T OnPage(const std::vector<T>& list, int page) {
    // Pic stays empty without Tex, so a list may be shorter than the page number. The page must
    // not be negative.
    return page < std::ssize(list) ? list[page] : T();
}

}  // namespace

void Pager::SetupFromData(const Rows<HelperInformation>& infos) {
    if (infos.empty()) return;
    Caption.clear();
    Content.clear();
    Pic.clear();
    for (const auto& info : infos) {
        Caption.push_back(info->GetCaption());
        Content.push_back(info->GetContent());
        if (Tex) Pic.push_back(BannerPicture::GetTexture(info->GetBanner()));
    }
}

void Pager::Turn(int pages) {
    const int size = static_cast<int>(Caption.size());
    // Adding size keeps the remainder from going negative: from page 0 of 3, one step back gives
    // (0 - 1 + 3) % 3 = 2.
    if (size > 0) count = (count + pages + size) % size;
    Refresh();
}

void Pager::Refresh() {
    // A new set may have fewer pages than the one shown before.
    if (count < 0 || count >= std::ssize(Caption)) count = 0;
    OptionalWidgets::Write(CaptionLabel, OnPage(Caption, count));
    OptionalWidgets::Write(ContentLabel, OnPage(Content, count));
    if (ContentScrollView) ContentScrollView->resetPosition();
    if (Tex) Tex->setTexture(OnPage(Pic, count));
    MiscUtilities::SwitchState(NextBtn, count + 1 < std::ssize(Caption));
    MiscUtilities::SwitchState(PrevBtn, count > 0);
}
