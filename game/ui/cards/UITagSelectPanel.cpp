/*
 * Lets the player toggle tags in a working copy of the selection and hands the outcome to a
 * callback. Setup stores the state and starts Fill, which lists the rows and only then opens the
 * dialog. A clicked row asks SelectTag before it flips its mark. Ok reports the working copy,
 * Cancel the selection as it was handed in, and both then close.
 */
#include "game/ui/cards/UITagSelectPanel.h"

#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITagSelectObject.h"
#include "game/ui/screens/UIPopUpNoReply.h"

using namespace OptionalWidgets;

void UITagSelectPanel::enabled() {
    UIViewAnimate::enabled();
    // Enabled before Fill is done, the dialog closes again; this is why Fill sets initialize
    // before it calls Open.
    if (!initialize) Close();
}

void UITagSelectPanel::Setup(const Tags& tagList, const Tags& selectList, Callback closed,
                             const std::string& hint, int most) {
    closeCB = std::move(closed);
    selectTagList = cacheTagList = selectList;
    // What isn't listed could not be taken back, and would count.
    std::erase_if(selectTagList, [&](int tag) { return !isAmong(tag, tagList); });
    maxSelect = most;
    Write(hintLabel, hint);
    CoRoutineHub::GetInstance()->start(Fill(tagList));
}

// Takes the list by value, since the routine may outlive the caller's vector.
engine::Routine<> UITagSelectPanel::Fill(Tags tagList) {
    const auto setup = [this](int, const int& tagID, BaseScrollViewObject* row, bool& res) {
        res = SetupRow(tagID, row);
    };
    tagScrollView->SetSort([](engine::Object*, engine::Object*) { return 0; });  // as they were given
    co_await tagScrollView->ShowList(std::move(tagList), setup, {}, ScrollTarget::Start);
    UpdateSizeHint();
    initialize = true;
    Open();
}

bool UITagSelectPanel::SetupRow(int tagID, BaseScrollViewObject* listed) {
    auto* row = listed->object()->get<UITagSelectObject>();
    if (!row) {
        engine::logError("[Scrollview] ShowList : Can not find UITagSelectObject!");
        return false;
    }
    return row->Setup(tagID, [this](int id) { return SelectTag(id); }, isAmong(tagID, selectTagList));
}

bool UITagSelectPanel::SelectTag(int tagID) {
    // Nothing erased means the tag was not chosen, so the limit applies: with maxSelect 3 and
    // three chosen, a fourth is refused, while taking one back is not.
    if (std::erase(selectTagList, tagID) == 0) {
        if (maxSelect != NO_LIMIT && std::ssize(selectTagList) >= maxSelect) {
            UIPopUpNoReply::Quick(Caption::Get("ui_increasePanel_times_reachMax"));
            return false;
        }
        selectTagList.push_back(tagID);
    }
    UpdateSizeHint();
    return true;
}

void UITagSelectPanel::DeSelectAll() {
    if (selectTagList.empty()) return;
    selectTagList.clear();
    // The rows hold their own marks and are changed directly; OnClk would ask SelectTag, which
    // would choose the tags again.
    for (const auto& listed : tagScrollView->GetObjects())
        if (auto* row = listed ? listed->object()->get<UITagSelectObject>() : nullptr) {
            row->isSelect = false;
            row->RefreshUI();
        }
    UpdateSizeHint();
}

void UITagSelectPanel::UpdateSizeHint() {
    Show(sizeHintLabel, maxSelect != NO_LIMIT);
    if (maxSelect == NO_LIMIT) return;
    const auto size = static_cast<int>(selectTagList.size());
    Write(sizeHintLabel, engine::compose(Caption::Get("2_lobby_TagSelect_hint_size"), size, maxSelect));
}

void UITagSelectPanel::Ok() {
    closeCB(selectTagList, false);
    Close();
}

void UITagSelectPanel::Cancel() {
    closeCB(cacheTagList, true);
    Close();
}

void UITagSelectPanel::Close() {
    initialize = false;
    object()->setActive(false);
}
