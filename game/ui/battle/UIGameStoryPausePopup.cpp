/*
 * Shows the pause menu of a fight, built from the current world and the heroine's equipped skills.
 * InitComponent sets up what only the Steam service type offers and ends in Renewal, which fills
 * the missions, the skills and the enemy button. The device tab and the background toggle report
 * to the handlers bound in OnCreated, which pass the choice on to the input and the save data.
 * Leaving goes to the lobby, except during the tutorial, which has its own way out by a request.
 */
#include "engine/input/Input.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Config.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/World.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/UIGamePausePopup.h"
#include "game/ui/framework/FLocalizeAtlas.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIChallengeUnit.h"

// Texts
constexpr int kTrainingTitle = 1395, kTrainingChapter = 1396, kNoFormation = 1617, kLeave = 1521, kGiveUp = 2110,
              kSkipTutorial = 3220;

// A skill that she has equipped, and what to press for it.
class UISkillUnit : public FUnit {
  CLASS(UISkillUnit, FUnit)
 public:
  Part<AtlasSprite> kTitleSpr;
  std::vector<Part<SceneObject>> kCommands;

  // The size is taken last, after the language component has had its turn with the sprite, so that
  // it fits the picture finally shown.
  void UpdateSlot(const GameTable::CharacterSkillPassive::Param& skillInfo) {
    kTitleSpr->sprite = skillInfo.Icon;
    if (auto* language = kTitleSpr->Own<FLocalizeSprite>()) language->OnLocalize();
    kTitleSpr->TakeNativeSize();
    // One command is lit at most: CommandIndex 2 lights the third, and an index outside the list
    // leaves all of them dark.
    for (std::size_t i = 0; i < kCommands.size(); ++i)
      kCommands[i]->SwitchOn(static_cast<int>(i) == skillInfo.CommandIndex);
  }
};
DESCRIBE(UISkillUnit, kTitleSpr, kCommands)
REGISTER_CLASS(UISkillUnit)

// The pause of a fight: its missions and the heroine's skills, and the ways on.
class UIGameStoryPausePopup : public UIGamePausePopup {
  CLASS(UIGameStoryPausePopup, UIGamePausePopup)
 public:
  Part<SceneObject> kChallengeObj;
  std::vector<Part<UIChallengeUnit>> kMissions;
  Part<FTab> TabKeyMappingType;  // keyboard, gamepad
  std::vector<Part<UISkillUnit>> kSkillObjs;
  Part<PushButton> kEnemyInfoBtn, BtnTutorialSkip;
  Part<SceneObject> kBelowEnemyInfo;    // moves up when that button is hidden
  Part<FToggle> ToggleRunInBackground;  // on, off
  Part<SceneObject> AllyInfo;
  Part<TextLabel> LbSupporterUnitName, kGiveUpLabel;

  void OnCreated() override;
  void OnEnabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void WorldPause();
  void SetText() override;
  void SetMission();
  void SetSkillSlot();
  void SetAllyCharInfo() { AllyInfo->SwitchOn(false); }
  void RenewalChallengeUnit(int index, int missionid, World::EMissionClearStatus clearStatus);

  // Despite its name, this does the same as closing the popup.
  void OnClick_RestartBtn() { OnClick_Close(); }
  void OnClick_GiveupBtn();
  void OnClick_EnemyInfoBtn() { Open("EnemyInfoPopup"); }
  void OnClick_BuffInfoBtn() { Open("GameBuffDebuffinfoPopup"); }
  void OnBtnTutorialSkip();
  void StartTutorialSkip();
  void OnSkipTutorial(int result, const PktMsgType*);
  bool OnTabKeyMappingType(int nSelect, SelectEvent type);
  bool OnToggleRunInBackground(int nSelect, SelectEvent type);

 private:
  void Open(const char* screen) {
    if (_manager) _manager->ShowUI(screen, false);
  }
  bool mbConnectGamePad = false;
};
DESCRIBE(UIGameStoryPausePopup, kChallengeObj, kMissions, TabKeyMappingType, kSkillObjs, kEnemyInfoBtn, BtnTutorialSkip,
         kBelowEnemyInfo, ToggleRunInBackground, AllyInfo, LbSupporterUnitName, kGiveUpLabel)
OPERATIONS(UIGameStoryPausePopup, OnClick_RestartBtn, OnClick_GiveupBtn, OnClick_EnemyInfoBtn, OnClick_BuffInfoBtn,
           OnBtnTutorialSkip)
REGISTER_CLASS(UIGameStoryPausePopup)

void UIGameStoryPausePopup::OnCreated() {
  Base::OnCreated();
  TabKeyMappingType->EventCallBack = Bound(this, &UIGameStoryPausePopup::OnTabKeyMappingType);
  ToggleRunInBackground->EventCallBack = Bound(this, &UIGameStoryPausePopup::OnToggleRunInBackground);
}

void UIGameStoryPausePopup::OnEnabled() {
  Base::OnEnabled();
  // Tab 0 is the keyboard and tab 1 the gamepad. The tab is hidden afterwards; in this class only
  // InitComponent shows it again.
  TabKeyMappingType->SetTab(BaseCustomInput::UsedGamePadLast() ? 1 : 0, SelectEvent::Code);
  TabKeyMappingType.Show(false);
}

void UIGameStoryPausePopup::WorldPause() {
  if (World* world = World::Current()) world->Pause(true);
}

void UIGameStoryPausePopup::InitComponent() {
  // The lines start hidden because SetMission returns early without a stage and would leave them
  // as they were.
  for (const auto& mission : kMissions) mission->SetActive(false);
  const bool pc = AppMgr::Configuration().m_ServiceType == Config::eServiceType::Steam;
  TabKeyMappingType.Show(pc);
  ToggleRunInBackground.Show(pc);
  if (pc) {
    const std::vector<std::string> pads = Input::Gamepads();
    // An entry with an empty name doesn't count as a pad, so a list of nothing but empty names
    // gives false, just like an empty list.
    mbConnectGamePad = std::any_of(pads.begin(), pads.end(), [](const std::string& name) { return !name.empty(); });
    if (TabKeyMappingType->kBtnList.size() > 1) TabKeyMappingType->kBtnList[1]->SwitchOn(mbConnectGamePad);
    // Index 0 stands for on, so the saved flag is turned round here, and OnToggleRunInBackground
    // turns it back with nSelect == 0.
    ToggleRunInBackground->SetToggle(FSaveData::Instance().RunInBackground ? 0 : 1, SelectEvent::Code);
  }
  Renewal(true);
}

// ---- What it shows

void UIGameStoryPausePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const World* world = World::Current();
  const GameTable::Stage::Param* stage = world ? world->StageData : nullptr;
  BtnTutorialSkip.Show(GameSupport::IsTutorial());
  const bool trains = world && world->StageType == eSTAGETYPE::STAGE_TRAINING;
  FLocalizeString::SetLabel(kGiveUpLabel, trains ? kLeave : kGiveUp);
  // A row must match the stage's ID and its type. Without a stage or a matching row this is null,
  // which hides the enemy button and puts the part below it at height 66 instead of 0.
  const auto* enemies =
      stage ? Tables::Client().FindHelpEnemyInfo([stage](const GameClientTable::HelpEnemyInfo::Param& row) {
        return row.StageID == stage->ID && row.StageType == stage->StageType;
      })
            : nullptr;
  constexpr float kStep = 66;  // from a button to the next
  kEnemyInfoBtn.Show(enemies);
  kBelowEnemyInfo->SetLocalPosition({0, enemies ? 0 : kStep, 0});
  kChallengeObj->SwitchOn(true);
  SetMission();
  SetSkillSlot();
  SetAllyCharInfo();
}

// The base writes the texts wherever there is StageData. Of the worlds without it, only training
// and the tower are handled here; the rest go back to the base.
void UIGameStoryPausePopup::SetText() {
  const World* world = World::Current();
  if (!world || world->StageData) return Base::SetText();
  if (world->StageType == eSTAGETYPE::STAGE_TRAINING) {
    FLocalizeString::SetLabel(lbChapter, kTrainingChapter);
    FLocalizeString::SetLabel(lbTitle, kTrainingTitle);
    return;
  }
  if (world->StageType != eSTAGETYPE::STAGE_TOWER) return Base::SetText();
  const GameInfo& info = GameInfo::Instance();
  // If the selected floor has no row, chapter and title keep their text, but the team's name is
  // still written below.
  if (const auto* floor = Tables::Game().FindArenaTower(info.SelecteStageTableId)) {
    FLocalizeString::SetLabel(lbChapter, floor->Desc);
    FLocalizeString::SetLabel(lbTitle, floor->Name);
  }
  FLocalizeString::SetLabel(LbSupporterUnitName,
                            info.CardFormationTableData ? info.CardFormationTableData->Name : kNoFormation);
}

void UIGameStoryPausePopup::SetMission() {
  const World* world = World::Current();
  const GameTable::Stage::Param* stage = world ? world->StageData : nullptr;
  if (!stage) return;
  const int missions[] = {stage->Mission_00, stage->Mission_01, stage->Mission_02};
  // The status is asked of the world anew at each Renewal, so the lines show how the missions
  // stand at this moment of the fight.
  for (int i = 0; i < 3; ++i)
    RenewalChallengeUnit(i, missions[i],
                         static_cast<World::EMissionClearStatus>(world->CheckStageMission(i, missions[i])));
}

void UIGameStoryPausePopup::RenewalChallengeUnit(int index, int missionid, World::EMissionClearStatus clearStatus) {
  if (index >= static_cast<int>(kMissions.size())) return;
  const Part<UIChallengeUnit>& line = kMissions[index];
  const auto* mission = Tables::Client().FindStageMission(missionid);
  // Others tell whether they hold so far; the stage itself isn't cleared while it is played.
  const bool isToClear = mission && mission->MissionCondition == NameOf(eStageClearCondition::STAGE_CLEAR);
  // The comparison below needs CLEAR to rank under CLEARED. A status of CLEAR then ticks an
  // ordinary mission but not the one for clearing the stage, which needs CLEARED from an earlier
  // run.
  const auto reached = isToClear ? World::EMissionClearStatus::CLEARED : World::EMissionClearStatus::CLEAR;
  line->SetActive(mission);
  line->InitChallengeUnit(mission, clearStatus >= reached);
}

void UIGameStoryPausePopup::SetSkillSlot() {
  // All units are hidden first, since the loop only switches units on and would leave a skill from
  // the last Renewal standing.
  for (const auto& skill : kSkillObjs) skill->SetActive(false);
  const World* world = World::Current();
  const std::shared_ptr<CharData> heroine = world && world->Player ? world->Player->charData() : nullptr;
  if (!heroine) return;
  for (std::size_t i = 0; i < std::min(kSkillObjs.size(), heroine->EquipSkill.size()); ++i) {
    const int id = heroine->EquipSkill[i];
    const auto* row = Tables::Game().FindCharacterSkillPassive(id);
    // An empty place (id 0), an unknown skill, another character's skill or one with Slot -1 is
    // skipped, and its unit stays hidden. The others don't move up: with places 0 and 2 filled,
    // units 0 and 2 show.
    if (id == 0 || !row || row->CharacterID != heroine->TableID || row->Slot == -1) continue;
    kSkillObjs[i]->SetActive(true);
    kSkillObjs[i]->UpdateSlot(*row);
  }
}

// ---- Its buttons

// Whoever is still learning stays, and in the pause.
void UIGameStoryPausePopup::OnClick_GiveupBtn() {
  // Outside the tutorial this is the plain way to the lobby. During it, only a notice appears and
  // the popup stays open.
  if (!GameSupport::IsInGameTutorial()) return OnClick_ToLobby();
  if (!bClose()) MessagePopup::OK(eTEXTID::TITLE_NOTICE, Refusal::kNoGivingUp, {});
}

// Nothing is sent yet: StartTutorialSkip is bound to the question and sends the request.
void UIGameStoryPausePopup::OnBtnTutorialSkip() {
  if (bClose()) return;
  MessagePopup::OKCANCEL(eTEXTID::TITLE_NOTICE, kSkipTutorial, Bound(this, &UIGameStoryPausePopup::StartTutorialSkip));
}
void UIGameStoryPausePopup::StartTutorialSkip() {
  OnClick_Close();  // a refusal leaves her in the fight
  GameInfo::Instance().Send_ReqSetTutorialVal(+eTutorialState::TUTORIAL_STATE_EndTutorial, 1,
                                              Bound(this, &UIGameStoryPausePopup::OnSkipTutorial));
}
void UIGameStoryPausePopup::OnSkipTutorial(int result, const PktMsgType*) {
  // Only result 0 leads to the lobby. With any other nothing more happens here, as the popup was
  // already told to close before the request went out.
  if (result == 0) GoToLobby();
}

// Any tab but 0 counts as the gamepad. The choice is accepted even when there is no input object
// to tell.
bool UIGameStoryPausePopup::OnTabKeyMappingType(int nSelect, SelectEvent type) {
  if (type == SelectEvent::Enable) return false;  // OnEnabled shows the device that was used last
  if (BaseCustomInput* input = AppMgr::Instance().CustomInput.get()) input->SetLastDevice(nSelect != 0);
  return true;
}

bool UIGameStoryPausePopup::OnToggleRunInBackground(int nSelect, SelectEvent type) {
  // An Enable event isn't a choice by the player, so it is turned down before it can overwrite the
  // saved setting.
  if (type == SelectEvent::Enable) return false;
  FSaveData::Instance().SaveRunInBackground(nSelect == 0);
  return true;
}
