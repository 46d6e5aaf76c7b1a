/*
 * Plays a lesson row by row. OnEnabled finds the first row, SetTutorial puts a row on the screen,
 * and OnFrame keeps the light on its target. A tap goes through NextTutorial, which does the row's
 * action and then waits for a reply, for a time, or calls Next at once. Next shows the following
 * row or ends the lesson. _data is null while no row is shown, and _timescale keeps the clock's
 * speed from before the lesson.
 */
#include "game/ui/title/UITutorialPopup.h"

#include "engine/scene/Clock.h"
#include "engine/ui/ScreenScaler.h"
#include "game/data/GameClientTable_Guides.h"
#include "game/data/GameTableEnums.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/TweenExtensions.h"
#include "game/ui/lobby/LobbyUIManager.h"

REGISTER_CLASS(UITutorialPopup)

using Param = UIValue::EParamType;
using ePANELTYPE = LobbyUIManager::ePANELTYPE;

// ---- Showing a row

void UITutorialPopup::OnEnabled() {
  constexpr float kBeforeFirstRow = 0.5f;
  Base::OnEnabled();
  UIValue& values = UIValue::Instance();
  const int state = values.GetValueOr(Param::TutorialState, -1), step = values.GetValueOr(Param::TutorialStep, -1);
  const auto* first = Tables::Client().FindTutorial(
      [=](const GameClientTable::Tutorial::Param& row) { return row.StateID == state && row.Step == step; });
  // With -1 there is no first row, and SetTutorial closes the popup when its search finds none.
  tutorialid = first ? first->ID : -1;
  kMask.Show(true);
  BtnTutorialSkip.Show(true);
  ShowInfo(false);
  mLock = false;
  // Until this call comes _data is null, so taps and the skip button do nothing.
  Later("SetTutorial", kBeforeFirstRow, &UITutorialPopup::SetTutorial);
}

void UITutorialPopup::OnDisabled() {
  // Pending calls go first, or a delayed row could still turn up after closing. The clock is put
  // back only if a row was shown, since only then was its speed saved.
  DropCalls();
  if (_data) Clock::SetScale(_timescale);
  _data = nullptr;
  kMask.Show(false);
  Base::OnDisabled();
}

void UITutorialPopup::ShowInfo(bool shown) {
  for (const Part<SceneObject>& part : kInfoList) part->SwitchOn(shown);
}

void UITutorialPopup::SetTutorial() {
  // Saved for the first row only. Taken again at a later one, it could be the slowed speed of the
  // row before, and the game would keep that after the lesson.
  if (!_data) _timescale = Clock::Scale();
  const auto* row = Tables::Client().FindTutorial(tutorialid);
  if (!row) return SetUIActive(false, true);
  _data = row;
  mLock = false;
  Clock::SetScale(row->TimeScale);

  ShowInfo(true);
  kDesc->SwitchOn(true);
  kDesc->SetLocalPosition({0, static_cast<float>(row->DescPosY), 0});
  FLocalizeString::SetLabel(kText, row->Desc);
  kText->pivot = static_cast<Pivot>(row->DescPivot);
  kText->object().SetLocalPosition({});
  kCharSpr->SetLocalPosition({static_cast<float>(row->CharPosX), 0, 0});
  LightTarget();

  const auto next = static_cast<eNEXTTYPE>(row->NextType);
  // The two buttons stay as they were. A tap on one that is still on is turned away by the tests
  // of NextType in OnClickMaskBtn and OnClickBG.
  if (next == eNEXTTYPE::CODE) return;
  kMaskBtn.Show(next == eNEXTTYPE::MASK_CLICK);
  kBGBtn.Show(next == eNEXTTYPE::BG_CLICK);
}

void UITutorialPopup::LightTarget() {
  kTouchSpr->SwitchOn(!_data->Mask);
  _target = nullptr;
  // With -1 no shape matches in ShowLight, and SetMaskPosition returns early.
  _maskindex = _data->Mask ? _data->MaskIndex : -1;
  ShowLight(false);
  FindTarget();
}

void UITutorialPopup::ShowLight(bool shown) {
  for (int i = 0; i < static_cast<int>(kMask->kMaskList.size()); ++i)
    kMask->kMaskList[i].Show(shown && i == _maskindex);
  kRound->SwitchOn(shown);
  kHand.Show(shown);
  // A hole of no size lets the left and right sheets meet in the middle, so the whole screen is
  // dark until the target is found.
  if (!shown) Darken({}, {});
}

// Its screen may open only now, and fill its lists even later.
void UITutorialPopup::FindTarget() {
  const FComponent* screen = _data->Mask && _manager ? _manager->GetUI(_data->Popup) : nullptr;
  // Without the screen or the object _target stays null, and OnFrame tries again on the next
  // frame.
  _target = screen ? screen->object().Child(_data->PopupObject) : nullptr;
  if (!_target) return;
  ShowLight(true);
  // Must come before PlaceHand, which measures from the button that is placed here.
  SetMaskPosition();
  PlaceHand();
}

void UITutorialPopup::OnFrame() {
  if (!_data || !_data->Mask) return;
  if (_target)
    SetMaskPosition();
  else
    FindTarget();
}

// The light stays on what it shows, wherever that moves.
void UITutorialPopup::SetMaskPosition() {
  if (!_target || _maskindex < 0 || _maskindex >= static_cast<int>(kMask->kMaskList.size())) return;
  SceneObject& button = kMaskBtn->object();
  // The target lives elsewhere in the scene, so its world position is given to the button and read
  // back as a local one. Ring and shape get the same local position, which lines them up as long
  // as they share the button's parent space.
  button.SetPosition(_target->World().position);
  Vec3 place = button.local().position;
  place.z = 0;
  const Part<TextureView>& shape = kMask->kMaskList[_maskindex];
  for (SceneObject* lit : {&button, kRound.operator->(), &shape->object()}) lit->SetLocalPosition(place);
  shape->SetSize(_data->MaskWidth, _data->MaskHeight);
  if (auto* widget = button.Own<Widget>()) widget->SetSize(_data->MaskWidth, _data->MaskHeight);
  constexpr Vec2 kWithinFrame{0.92f, 0.85f};  // its line stands in from the edges of its picture
  Darken({place.x, place.y}, {_data->MaskWidth * kWithinFrame.x, _data->MaskHeight * kWithinFrame.y});
  PlaceTextBeside(place.y);
}

// Buttons stand elsewhere in an upright window, perhaps just where the text lies.
void UITutorialPopup::PlaceTextBeside(float lit) {
  constexpr float kAbove = 143, kBelow = 62, kGap = 12;  // how far the text and who says it reach
  const float half = _data->MaskHeight / 2.0f, text = static_cast<float>(_data->DescPosY);
  // For a target at 0 with a height of 100 and a text at 20, the text reaches from -42 to 163 and
  // covers the light's -50 to 50. It moves to 50 + 62 + 12 = 124, so its lower edge at 62 leaves a
  // gap of 12.
  const bool covers = ScreenScaler::Upright() && text - kBelow < lit + half && text + kAbove > lit - half;
  kDesc->SetLocalPosition({0, covers ? lit + half + kBelow + kGap : text, 0});
}

// All but a hole, so that what is lit shows its own colours.
void UITutorialPopup::Darken(Vec2 hole, Vec2 size) {
  constexpr int kBeyond = 4000;                // interface units; wider than any screen
  const int width = static_cast<int>(size.x);  // of whole units, so that no gap shows between the sheets
  // Distance from the middle of the hole to the middle of a sheet. For a hole of 184 by 85, x is
  // 2092, so the left sheet ends at -92, just at the hole's edge; y is 2042.5.
  const float x = (width + kBeyond) / 2.0f, y = (size.y + kBeyond) / 2;
  const std::tuple<Vec2, int, int> sheets[] = {
      {{-x, 0}, kBeyond, kBeyond}, {{x, 0}, kBeyond, kBeyond}, {{0, y}, width, kBeyond}, {{0, -y}, width, kBeyond}};
  for (std::size_t i = 0; i < std::min(std::size(sheets), kShadeList.size()); ++i) {
    const auto& [from, w, h] = sheets[i];
    kShadeList[i]->SetSize(w, h);
    kShadeList[i]->object().SetLocalPosition({hole.x + from.x, hole.y + from.y, 0});
    kShadeList[i].Show(w > 0);
  }
}

void UITutorialPopup::PlaceHand() {
  const auto offset = [](int x, int y) { return Vec3{static_cast<float>(x), static_cast<float>(y), 0}; };
  // Both offsets at 0 mean that the row has no hand.
  const bool points = _data->HandX != 0 || _data->HandY != 0;
  kHand.Show(points);
  if (!points) return;
  const Vec3 lit = kMaskBtn->object().local().position, from = lit + offset(_data->HandX, _data->HandY);
  // Stops the tween itself, so that a movement left from an earlier row can't carry the hand away
  // from its new place. It moves again only if the row gives a second offset. With the light at
  // (100, 50) and offsets 40 and -30, it starts at (140, 20).
  kHand->SwitchOn(false);
  kHand->object().SetLocalPosition(from);
  kHand->object().SetLocalRotation(Euler({0, 0, _data->HandAngleZ}));
  if (_data->HandMX != 0 || _data->HandMY != 0)
    SetTweenPosition(*kHand, static_cast<ValueTween::Style>(_data->HandStyle), from,
                     lit + offset(_data->HandMX, _data->HandMY), _data->HandSpeed, 0);
}

// ---- Going on

void UITutorialPopup::OpenLesson(int state) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  lobby->HideAll(FComponent::TYPE::Popup, false);
  switch (static_cast<eTutorialState>(state)) {
    case eTutorialState::TUTORIAL_STATE_SkillEquip:
      OpenMainCharacter(eCHARINFOTAB::SKILL);
      // Set before the popup is shown, so that the slot is already chosen when it opens.
      UIValue::Instance().SetValue(Param::CharEquipCardSlot, 0);
      lobby->ShowUI("CharSkillSeletePopup", true);
      return;
    case eTutorialState::TUTORIAL_STATE_CardLevelUp:
      OpenMainCharacter(eCHARINFOTAB::SUPPORTER);
      return;
    default:
      lobby->SetPanelType(ePANELTYPE::MAIN);
  }
}

void UITutorialPopup::OnClickMaskBtn() {
  if (_data && !mLock && !bClose() && _data->NextType != +eNEXTTYPE::CODE) NextTutorial();
}
void UITutorialPopup::OnClickBG() {
  if (_data && _data->NextType == +eNEXTTYPE::BG_CLICK) OnClickMaskBtn();
}

void UITutorialPopup::NextTutorial() {
  // Holds off a second tap until SetTutorial shows the next row.
  mLock = true;
  Clock::SetScale(_timescale);
  // Keeps hold of the row that was tapped. If the reply comes during the action, _data may already
  // point to the next row, and the tests below must not read that one.
  const auto& row = *_data;
  if (row.SendPacket != 0) ShowInfo(false);  // the reply may come at once, and shows the next row
  if (!ActionTutorial()) {                   // nobody is held in a lesson that can't go on
    // Lets the player tap again if the skip is refused and the row stays.
    mLock = false;
    return StartTutorialSkip();
  }
  // The last row doesn't wait for its reply but goes on to end the lesson.
  if (row.SendPacket != 0 && row.NextID != -1) return;  // whoever gets the reply goes on
  if (row.NextTime == 0) return Next();
  ShowInfo(false);
  Later("Next", row.NextTime, &UITutorialPopup::Next);
}

void UITutorialPopup::Next() {
  if (!_data) return;
  // Next can also be called from outside while a delayed call is pending; without this, that call
  // would skip a row.
  DropCalls("Next");
  if (_data->NextID == -1) return EndLesson();
  // NextID serves only to mark the end with -1. Otherwise the row with the next higher ID follows,
  // so a lesson's rows need consecutive IDs. If the new row belongs to another lesson, its screen
  // is opened before the row is shown.
  const auto* row = Tables::Client().FindTutorial(++tutorialid);
  if (row && row->StateID != _data->StateID) OpenLesson(row->StateID);
  SetTutorial();
}

static void RenewMainPanel() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  lobby->InitComponent("MainPanel");
  lobby->Renewal("MainPanel");
}

void UITutorialPopup::EndLesson() {
  // Copied because closing the popup clears _data.
  const int state = _data->StateID;
  // States from TUTORIAL_FLAG upward are sent as their distance from it: if it were 100, state 103
  // would send flag 3. The popup closes below without waiting for the reply.
  if (state >= +eTutorialState::TUTORIAL_FLAG)
    GameInfo::Instance().Send_ReqSetTutorialFlag(state - +eTutorialState::TUTORIAL_FLAG,
                                                 Bound(this, &UITutorialPopup::OnNetSetTutorialFlag));
  if (state == +eTutorialState::TUTORIAL_STATE_EndTutorial) RenewMainPanel();
  SetUIActive(false, true);
}

void UITutorialPopup::OnNetSetTutorialFlag(int, const PktMsgType*) {
  SetUIActive(false, true);
}

// ---- Skipping

void UITutorialPopup::OnBtnTutorialSkip() {
  constexpr int kSkipTutorial = 3220;
  if (bClose() || !_data) return;
  MessagePopup::OKCANCEL(eTEXTID::TITLE_NOTICE, kSkipTutorial, Bound(this, &UITutorialPopup::StartTutorialSkip));
}

void UITutorialPopup::StartTutorialSkip() {
  // The question may be answered after the lesson is over, and then there is nothing left to skip.
  if (!_data) return;
  // Here the end of the whole tutorial is stored on the server first, and OnSkipTutorial closes
  // the popup after that. Any other lesson simply ends as if its last row were done.
  if (GameSupport::IsTutorial())
    return GameInfo::Instance().Send_ReqSetTutorialVal(+eTutorialState::TUTORIAL_STATE_EndTutorial, 1,
                                                       Bound(this, &UITutorialPopup::OnSkipTutorial));
  EndLesson();
}

void UITutorialPopup::OnSkipTutorial(int result, const PktMsgType*) {
  // If the server refuses, the lesson stays open where it was.
  if (result != 0) return;
  RenewMainPanel();
  SetUIActive(false, true);
}
