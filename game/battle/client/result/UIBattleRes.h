#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "game/net/apidata/BattleResult.h"

namespace engine {
class Grid;
class Label;
}  // namespace engine
class BaseScrollView;
class BaseScrollViewObject;
class ExpAnimation;
class StarAnimation;
class UIButton;
class UITemplateCard;
class UIViewFlow;

// The result of a battle, or of anything else that gives rewards: it shows its blocks one after another and
// then the way out. In the automatic modes countdowns press "continue" and "next battle".
//
// Its opener makes it hidden and calls one of the three initialisations, which shows it. Templates may leave
// out any widget.
class UIBattleRes : public engine::Component {
  public:
    using Action = engine::Handler<>;
    using Settle = std::shared_ptr<BattleResult>;
    using Members = std::vector<std::string>;  // asset ids by team slot; empty without a team

    // Without `settle` each of them only closes the screen.
    virtual void Initialize(const std::string& titleKey, Settle settle, const Members& memberList, Action cb,
                            bool nowExpAlreadyUpdated = false);
    // With a button for the next battle.
    virtual void Initialize(const std::string& titleKey, Settle settle, const Members& memberList,
                            Action _closeCB, Action _autoNext, bool _isAutoContinuous = false);
    // With a button for the next boss battle.
    void Initialize_PVE(const std::string& titleKey, Settle settle, const Members& memberList,
                        Action _closeCB, Action _autoNext);

    void Open();
    void Close();
    void Next();
    void NextWaterfallCB();
    void OpenNext();
    void CloseNext();
    void GoNextQuest();
    void InactiveAll();
    void ResetUI();
    void RankLevelUp() const;
    void SetWaterfallCounter(int value);
    engine::Routine<> ShowStuffList(Settle settle);
    int waitNextQuestSec();

    void created() override;
    void enabled() override;
    void disabled() override;
    void destroyed() override;
    void frame() override;

  protected:
    enum class NextBattle { Quest, Series, Rival, Boss };

    void OfferNext(NextBattle kind, Action next);  // (UIBattleResNext.cpp)

  private:
    bool Fill(const std::string& titleKey, const Settle& settle, const Members& memberList, Action cb,
              bool isExpUpdated);
    void ShowStars(const std::vector<bool>& reached);
    void ShowExperience(bool isExpUpdated);
    bool ShowCards(const BattleResult& settle, const Members& memberList, bool isExpUpdated);
    void SkipBlockOf(const engine::Component* widget);
    bool IsSkipped(int block) const;
    void HideLastBlock();

    // (UIBattleResNext.cpp)
    bool CountDown(engine::Label* label, const std::string& key);
    std::string BlockCountdownKey() const;
    std::string EndCountdownKey() const;

    // (UIBattleResRewards.cpp)
    engine::Routine<> FillScrollView(std::vector<BattleReward> rewards);
    int ReuseRows(const std::vector<BattleReward>& rewards, std::vector<std::string>& surplus);
    BaseScrollViewObject* CreateRow(int index, const BattleReward& reward);
    engine::Routine<> FillGrid(std::vector<BattleReward> rewards);

    std::vector<engine::Ref<engine::Object>> waterfall;          // the blocks
    std::vector<engine::Ref<engine::Object>> needCloseWhenNext;  // those that make room for the next one
    engine::Ref<engine::Object> closeBtn, continueBtn;
    engine::Ref<engine::Label> title;
    std::vector<engine::Ref<StarAnimation>> starCondition;
    engine::Ref<engine::Label> damageLabel;
    engine::Ref<ExpAnimation> playerStatus;
    engine::Ref<engine::Grid> cardGrid;  // its parent is a block
    std::vector<engine::Ref<UITemplateCard>> cardList;
    engine::Ref<BaseScrollView> itemScrollView;  // without it the rewards go into the grid
    engine::Ref<engine::Grid> itemGrid;
    engine::Ref<engine::Object> itemPrefab;
    engine::Ref<engine::Label> endHint_v1, autoNextHint_click, autoNextHint_end;
    engine::Ref<UIButton> bt_autoNextBtn;
    engine::Ref<engine::Label> bt_autoNextLabel;
    engine::Ref<UIButton> bt_backLobbyBtn;
    engine::Ref<engine::Object> scrollView;
    glm::vec3 initScrollViewPos{0, -69, 0};

    Action closeCB, autoNextCB;
    int waterfallCounter = 0;  // the next block
    int lastWaterfallCounter = 0;
    std::vector<int> skipWaterfall;
    std::vector<engine::Ref<UITemplateCard>> stuffList;
    engine::RoutineHandle fillingRewards;
    int totalAddExperience = 0;
    bool autoNext = false, isAutoContinuous = false, autoLoop = false;
    int _waitNextQuestSec = -1;
    float timePassed = 0, secondCounter = 0;
    bool canCDNextQuest = false;
    bool isInitialize = false;
    engine::Ref<UIViewFlow> viewFlow;

    FIELDS(UIBattleRes, engine::Component, waterfall, needCloseWhenNext, closeBtn, continueBtn, title,
           starCondition, damageLabel, playerStatus, cardGrid, cardList, itemScrollView, itemGrid, itemPrefab,
           endHint_v1, autoNextHint_click, autoNextHint_end, bt_autoNextBtn, bt_autoNextLabel,
           bt_backLobbyBtn, scrollView, initScrollViewPos)
    ACTIONS(Close, Next, OpenNext, CloseNext, GoNextQuest)
};
