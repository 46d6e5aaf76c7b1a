#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "game/ui/inventory/UIAchievementListSlot.h"

struct PktMsgType;

// The player's profile, and her achievements. UIValue tells with which page it opens.
class UIUserInfoPopup : public FComponent {
  CLASS(UIUserInfoPopup, FComponent)
 public:
  Part<FTab> kPageTab;
  Part<SceneObject> kProfile, kAchievement;  // the two pages
  Part<AtlasSprite> kAchievementNoticeSpr;

  // The profile
  Part<TextureView> kIconTex;
  Part<AtlasSprite> kIconNoticeSpr;
  Part<TextLabel> kNameLabel, kLevelLabel, kUUIDLabel, kWordLabel;
  Part<AtlasSprite> kExpGaugeSpr;
  Part<TextLabel> kExpGaugeLabel;
  Part<TextLabel> kLoginTotalLabel, kLoginContinuityLabel, kSupporterPointLabel, kRoomPointLabel, kCardCountLabel,
      kWeaponCountLabel;
  Part<TextLabel> kDebugLabel;

  // The achievements
  Part<FTab> kAchievementTab;
  std::vector<Part<AtlasSprite>> kAchievementTabNoticeList;
  Part<FList> _AchievementListInstance;
  Part<UIAchievementListSlot> kContributionSlot;  // the one that counts the points of all others
  Part<PushButton> kAllGetBtn;
  Part<AtlasSprite> kAllGetDisSpr;

  void SeleteMainChar(std::int64_t uid);
  void OnClick_GetBtn(int groupId);  // takes the reward of one achievement
  void OnClick_AllGetBtn();
  void OnClick_IconEditBtn();
  void OnClick_NameEditBtn();
  void OnClick_WordEditBtn();
  void OnClick_MainCharBtn();
  void OnClick_CopyToUserUUID();
  void OnClick_ChanegeBtn() {}
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnDisabled() override;

 private:
  using Achievement = std::shared_ptr<AchieveData>;

  bool OnPageTabSelect(int page, SelectEvent type);
  void ShowMainChar();
  void ShowProfile();
  void ShowDebugText();
  void OpenIcons();
  void OnNetChanged(int result, const PktMsgType* reply);
  void OnNetUserMarkList(int result, const PktMsgType* reply);
  void OnNetChangeMainChar(int result, const PktMsgType* reply);

  bool OnAchievementTabSelect(int tab, SelectEvent type);
  void ShowAchievementNotices();
  void Take(const std::vector<Achievement>& achievements, bool all);
  bool Ask(const std::vector<Achievement>& achievements);
  bool AskForNextSteps();
  void OnNetTakeAchieve(int result, const PktMsgType* reply);
  int _GetAchievementElementCount() { return static_cast<int>(_achievelist.size()); }
  void _UpdateAchievementListSlot(int index, UIAchievementListSlot& slot) {
    slot.UpdateSlot(index, _achievelist[index]);
  }

  std::vector<Achievement> _achievelist;         // of the selected tab, as they are shown
  bool _takesAll = false;                        // also the steps behind those that were asked for
  std::vector<std::pair<int, int>> _askedSteps;  // group and step of what the request takes
  std::vector<std::int64_t> _askedGoods;         // what it will bring, by eGOODSTYPE
  std::vector<std::int64_t> _rewardGoods;        // and what came so far
  bool _viewIsTaken = false, _prevRenderCharActive = false;
  int _prevCharTableID = -1;  // whom the view showed before
  std::int64_t _prevCharUID = -1;
};
DESCRIBE(UIUserInfoPopup, kPageTab, kProfile, kAchievement, kAchievementNoticeSpr, kIconTex, kIconNoticeSpr, kNameLabel,
         kLevelLabel, kUUIDLabel, kWordLabel, kExpGaugeSpr, kExpGaugeLabel, kLoginTotalLabel, kLoginContinuityLabel,
         kSupporterPointLabel, kRoomPointLabel, kCardCountLabel, kWeaponCountLabel, kDebugLabel, kAchievementTab,
         kAchievementTabNoticeList, _AchievementListInstance, kContributionSlot, kAllGetBtn, kAllGetDisSpr)
OPERATIONS(UIUserInfoPopup, OnClick_AllGetBtn, OnClick_IconEditBtn, OnClick_NameEditBtn, OnClick_WordEditBtn,
           OnClick_MainCharBtn, OnClick_CopyToUserUUID, OnClick_BackBtn)
