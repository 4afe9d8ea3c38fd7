#include "game/profile/card/CharaProfile.h"

#include <utility>

#include "engine/base/Text.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ScrollView.h"
#include "game/assets/FileManager.h"
#include "game/cards/dialogs/UIChangeExperience.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/cards/tiles/RoleIconDisplayer.h"
#include "game/cards/tiles/UICard.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/lobby/hints/HintManager.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/features/TaskData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/language/Localizer.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/profile/rules/GrowthStanding.h"
#include "game/social/tasks/UITask.h"
#include "game/social/tasks/UITaskPanel.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

// What the profile shows around its pages.

namespace {

constexpr int FULL_LIMIT_BREAK = 6;

void ShowMaterial(UIItem* widget, int itemID, UIItem::Callback pressed) {
    if (!widget) return;
    const Item stack = ClientData::instance().GetItem(itemID);
    const bool isKnown =
        itemID > 0 && widget->PreSetup(&stack, 0, std::move(pressed)) && widget->UpdateUI(&stack);
    OptionalWidgets::Show(widget, isKnown);
}

// The same text once more makes its entrance again.
void WriteAnew(engine::Label* label, const std::string& text) {
    if (!label) return;
    if (label->text() != text) return label->setText(text);
    OptionalWidgets::Show(label, false);
    OptionalWidgets::Show(label, true);
}

void SetCaptionKey(Localizer* localizer, const char* key) {
    if (!localizer) return;
    localizer->content.key = key;
    localizer->Refresh();
}

}  // namespace

engine::Routine<> CharaProfile::Show() {
    const Hold overlay = UILoading::Open();
    const Row<CharBaseInformation> charInfo = CharBaseData::IsBaseChar(cardInfo->libraryInfo)
                                                  ? CharBaseData::GetDataInfo(cardInfo->libraryInfo)
                                                  : nullptr;
    if (std::exchange(forceShowAbility, false)) SwitchToAbility();
    ShowIdentity();
    ShowRarity();
    ShowButtons();
    ShowLibraryAbility();
    UpdateAbilityUI();
    ShowMaterials();
    ShowBaseData(charInfo.get());
    ShowVoices(charInfo.get());
    UpdateBaseInfo(charInfo.get());
    ShowTasks();

    co_await ShowPortrait();
    Greet();
    co_await UpdateSkillList();
    co_await RefreshSkillRefineList();
    co_await UpdateStoryList();
    co_await ShowEquipment();
    co_await UpdateKizunaContent();

    for (engine::Container* container : {tlGrid, base_table})
        if (container) container->layOut();
    if (base_infoView) base_infoView->resetPosition();
    if (!isEnemy && OwnedCardOfKind(card->id)) ClearCharacterHint(card->id);
}

void CharaProfile::ClearCharacterHint(int id) {
    HintManager::GetInstance().RemoveNotifyHint(
        engine::compose(ConfigStringData::GetConfig("z_notify_get_base_character_key"), id));
}

// -- The picture --

engine::Routine<> CharaProfile::ShowPortrait() {
    if (bg) {
        bg->setEnabled(!cardInfo->bgAsset.empty());
        if (bg->isEnabled()) bg->setTexture(FileManager::LoadTexture(cardInfo->bgBundle, cardInfo->bgAsset));
    }
    SwitchSDRoot();
    OptionalWidgets::Show(char3D, true);
    ShowOwnPicture();
    UpdateFacePosition();
    const Row<CardInformation> look = card->GetSkinInfo();
    const std::vector<Ref<MyUnitSprite>> figures{Face, skillDetailUnitSprite};
    for (const Ref<MyUnitSprite>& figure : figures) {
        // Started by itself, so that it is never left half done.
        if (figure)
            co_await CoRoutineHub::GetInstance()->start(
                figure->Setup_big(look, nullptr, true, {}, card->limit));
        if (figure) figure->Setup_small(look);
    }
}

// Some cards have a picture of their own in place of the figure.
void CharaProfile::ShowOwnPicture() {
    if (!characterCardCGRoot) return;
    OptionalWidgets::Show(std::exchange(hadlingcharacterCardCG, nullptr), false);
    const std::string &bundle = cardInfo->cgPrefab1Bundle, &asset = cardInfo->cgPrefab1Asset;
    const bool hasOwn = !bundle.empty() && !asset.empty();
    OptionalWidgets::Show(Face, !hasOwn);
    if (!hasOwn) return;

    Ref<engine::Object>& picture = characterCardCGDictionary[bundle + "_" + asset];
    if (!picture) picture = FileManager::OpenUI(bundle, asset, characterCardCGRoot, true);
    if (!picture) return;
    hadlingcharacterCardCG = picture;
    picture->setActive(true);
    if (auto* full = picture->get<CharacterCardCG>())
        full->Setup(card.get(), cardInfo, CardPicture::AnimaitonType::ByPlayerCardData);
}

void CharaProfile::Greet() {
    if (!Face || ConfigIntData::GetConfig("2_lobby_autoPlayCV") != 1) return;
    if (std::exchange(lastPlayCVCardID, Face->unitID_cv) != Face->unitID_cv) CV();
}

// -- Who it is --

void CharaProfile::ShowIdentity() {
    OptionalWidgets::Write(Name, cardInfo->GetName());
    OptionalWidgets::Write(Title, cardInfo->GetTitle());
    UICard::InitializeSpriteContent(ElemS, elemS_prefix + std::to_string(cardInfo->elem));
    UICard::InitializeSpriteContent(ElemB, elemB_prefix + std::to_string(cardInfo->elem));
    UICard::InitializeSpriteContent(JobS, "c" + std::to_string(cardInfo->job));
    if (Job) Job->setText(engine::compose(Caption::Get("2_lobby_character_job"), cardInfo->GetJob()));
    if (roleIconDisplayer) roleIconDisplayer->Show(cardInfo->role);
    if (LvExpInfo)
        LvExpInfo->Setup(card->experience, cardInfo->expCurve, CardData::GetMaxLevel(*card, false),
                         ProfileState::isOtherPlayerData);
    if (tagTable && tagPrefab) TagLabels::Show(cardInfo->GetTag(), *tagPrefab, *tagTable, tagList, infoList);
}

void CharaProfile::ShowRarity() {
    StarAnimation::AutoInitializeList(starGrid, stars, cardInfo->GetRareMax(), card->rare, cardInfo->rare);
    StarAnimation::AutoInitializeList(limitGrid, limits, cardInfo->limit, card->limit, cardInfo->limit);
    OptionalWidgets::ShowAll(limitObject_unreach6Hint, card->limit < cardInfo->tachieSpineUse_limit);

    const auto showByRarity = [this](engine::Sprite* sprite, const std::string& key, bool isPixelPerfect) {
        const std::string rare = std::to_string(card->rare);
        SerialDataInfo::GetSprite(sprite, ConfigStringData::GetConfig(key + "_atlas_" + rare),
                                  ConfigStringData::GetConfig(key + "_sprite_" + rare), isPixelPerfect);
    };
    if (rareIcon) showByRarity(rareIcon, "ui_alphabet_rare", true);
    if (borderIcon && cardInfo->borderName.empty())
        showByRarity(borderIcon, "ui_border_rare", false);
    else if (borderIcon)
        cardInfo->GetBorder(borderIcon);
}

void CharaProfile::ShowBaseData(const CharBaseInformation* charInfo) {
    using OptionalWidgets::Write;
    if (!charInfo) {
        for (engine::Label* label : {base_lastName, base_birthday, base_birthplace, base_camp, base_favorate,
                                     base_hate, base_height, base_weight, base_age})
            Write(label, "");
        return;
    }
    const UserInfo* player = cardInfo->isMain ? ClientData::instance().myProfile.get() : nullptr;
    Write(base_birthday, player ? CharBaseData::GetBirth(0, player->birthMonth, player->birthDay)
                                : CharBaseData::GetBirth(0, charInfo->birthMonth, charInfo->birthDay));
    Write(base_lastName, charInfo->GetLastName());
    Write(base_birthplace, LanguageLoader::ProcessString(charInfo->birthPlace));
    Write(base_camp, LanguageLoader::ProcessString(charInfo->camp));
    Write(base_favorate, LanguageLoader::ProcessString(charInfo->favorite));
    Write(base_hate, LanguageLoader::ProcessString(charInfo->hate));
    Write(base_height, engine::compose("{0}", charInfo->height));
    Write(base_weight, engine::compose("{0}", charInfo->weight));
    Write(base_age, charInfo->GetAge());
}

void CharaProfile::ShowVoices(const CharBaseInformation* charInfo) {
    const auto line = [](const std::string& name) {
        return engine::compose(Caption::Get("2_lobby_system_Library_cv"), name);
    };
    WriteAnew(base_voice, charInfo && !charInfo->voice.empty() ? line(charInfo->voice) : "");
    WriteAnew(base_cv, charInfo ? line(charInfo->GetCV()) : "");
}

void CharaProfile::UpdateBaseInfo(const CharBaseInformation* charInfo) {
    WriteBaseStory(charInfo, *card);
}

void CharaProfile::WriteBaseStory(const CharBaseInformation* charInfo, const Card& earnedBy) {
    const UserInfo* avatar = cardInfo->isMain ? ClientData::instance().myProfile.get() : nullptr;
    OptionalWidgets::Write(base_info, charInfo ? charInfo->GetStory(&earnedBy, avatar) : "");
}

void CharaProfile::ShowMaterials() {
    const UIItem::Callback pressed = [](UIItem* widget) { ShowWhereToGet(widget->itemID); };
    ShowMaterial(charaMemory, cardInfo->id_extraRequire1, pressed);
    for (UIItem* widget : {charaMemoryCrystal, charaAwakenStone})
        if (widget) ShowMaterial(widget, widget->itemID, pressed);
}

// -- What can be done --

void CharaProfile::ShowButtons() {
    const bool isOwn = !ProfileState::isOtherPlayerData;
    for (const Objects* arrows : {&NextBtn, &PrevBtn, &PrevNextBtn_other})
        OptionalWidgets::ShowAll(*arrows, HasNeighbours());
    OptionalWidgets::ShowAll({rightSideObj, equipmentToolObj}, isOwn);
    OptionalWidgets::Show(skinBtn, CardData::CheckCardSkin(card->id));
    OptionalWidgets::Show(PreviewEventBtn,
                          ProjectConfig::isAdult && !cardInfo->previewEvent_eventName.empty());
    SetCaptionKey(localizer_SkillToggle,
                  isOwn ? "2_lobby_character_skillPowerUp" : "2_lobby_character_skillHint_title");
    SetCaptionKey(localizer_EquipToggle, isOwn ? "2_lobby_character_equipRefine" : "2_lobby_equip_title");
    UpdateFavoriteUI();
    UpdateGossipBtn();
    if (switchEquipAbility) switchEquipAbility->SetStatus(isShowIsntEquipAbility);
    if (isOwn) ShowGrowthHints();
    ShowAwakening();
}

void CharaProfile::ShowGrowthHints() {
    const GrowthStanding standing(*card, *cardInfo);
    OptionalWidgets::Enable(LimitBreakBtn, true);
    OptionalWidgets::Enable(upgradeBtn, true);
    OptionalWidgets::Enable(resetLevelBtn, card->GetLevel() > 1);
    OptionalWidgets::Show(hint_upgradeLevel, standing.canLevelUp);
    OptionalWidgets::Show(hint_limitBreak, standing.canBreakLimit);
    OptionalWidgets::Show(hint_rareUp, standing.canRareUp);
    OptionalWidgets::Show(disableBtnReason_rareUp, !standing.meetsRareUpCondition);
}

void CharaProfile::ShowAwakening() {
    const AwakeningStanding standing(*card, *cardInfo);
    OptionalWidgets::Enable(awakenBtn, standing.first.isOpen);
    OptionalWidgets::Enable(awakenSPBtn, standing.special.isOpen);
    OptionalWidgets::Show(hint_awaken, standing.first.isReady);
    OptionalWidgets::Show(hint_awakenSP, standing.special.isReady);
    OptionalWidgets::Write(hint_awakenLock, standing.lockKey.empty() ? "" : Caption::Get(standing.lockKey));
    OptionalWidgets::Show(hint_awakenLock, !standing.lockKey.empty());
    OptionalWidgets::Show(hint_awakenSPLock, false);
}

void CharaProfile::ShowTasks() {
    if (taskPanel) {
        OptionalWidgets::Show(taskPanel, false);  // it lists when it appears
        if (isEnemy) taskPanel->SetupLibrary(card->id);
        OptionalWidgets::Show(taskPanel, isEnemy);
    }
    ShowTasks(limitFullTask,
              TaskData::GetTaskDataInfoByCard("cardlimitbreak", cardInfo->id, FULL_LIMIT_BREAK),
              limitFullTaskInfo);
    ShowTasks(cardKizunaTask, TaskData::GetTaskDataInfoByCard("cardenhance", "kizuna", cardInfo->id),
              cardKizunaTaskInfo);
}

void CharaProfile::ShowTasks(const std::vector<Ref<UITask>>& widgets, const Rows<TaskInformation>& tasks,
                             TaskInfos& infos) {
    infos.clear();
    for (size_t i = 0; i < widgets.size(); ++i) {
        const bool isShown = widgets[i] && !ProfileState::isOtherPlayerData && i < tasks.size();
        OptionalWidgets::Show(widgets[i], isShown);
        if (!isShown) continue;
        bool canReceive = false;
        widgets[i]->receiveCB = {this, &CharaProfile::ClickCardTaskCB};
        widgets[i]->Initialize(tasks[i], SortOrder::NONE, canReceive);
        infos[tasks[i]->id] = tasks[i]->GetInfo();
        if (auto* reward = widgets[i]->object()->getBelow<UITemplateCard>(true))
            reward->clickCB = [text = tasks[i]->GetInfo()](UITemplateCard*, std::shared_ptr<Asset>) {
                UIPopUpNoReply::Quick(text);
            };
    }
}
