/*
 * Shows help for a key, through the pager or a child object.
 */
#include "game/lobby/tutorial/TutorialPage.h"

#include "game/foundation/SceneHelpers.h"
#include "game/lobby/tutorial/Pager.h"
#include "game/masterdata/language/LangMaintainData.h"

void TutorialPage::OnClk() {
    if (!flag.empty()) Open(flag);
}

void TutorialPage::Open(const std::string& key) {
    const auto rows = key.empty() ? Rows<HelperInformation>() : HelperData::GetDataInfos(key);
    if (page && !rows.empty())
        page->SetupFromData(rows);
    else
        MiscUtilities::SwitchState(object()->child(LangMaintainData::GetLangTag()), true);
    // Comes last because the pager draws when it is enabled and must have its rows by then.
    object()->setActive(true);
}
