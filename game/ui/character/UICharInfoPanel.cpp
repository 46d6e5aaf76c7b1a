/*
 * Runs the panel for one heroine: her rendered figure, the tabs and the marks on them.
 * InitComponent reads the heroine and the tab from UIValue, and the tab control's callback leads
 * to SetCharInfoTab, which switches the screens. The shared state is _tab: it is empty until a tab
 * is chosen, steers the next InitComponent and tells Renewal which screen to renew. OnFrame turns
 * her separately, from the pointer's movement.
 */
#include "game/ui/character/UICharInfoPanel.h"

#include "engine/scene/Clock.h"
#include "engine/ui/LayerCamera.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/data/AccountEnums.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/character/UICharInfoTabSkillPanel.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(UICharInfoPanel)

using Param = UIValue::EParamType;

void ShowAtHome() {
  RenderTargetChar& view = RenderTargetChar::Instance();
  view.ShowAttachedObject(false);
  const LobbyPlayer* heroine = view.RenderPlayer();
  const GameTable::Costume::Param* costume = heroine ? heroine->costumeUnit()->Param : nullptr;
  // Without a lobby player or a costume, hiding the attached objects is all that happens.
  if (!costume) return;
  heroine->costumeUnit()->ShowObject(costume->InGameOnly, false);
  heroine->costumeUnit()->ShowObject(costume->LobbyOnly, true);
}

bool ShowHeroineAgain(std::optional<eCHARINFOTAB> tab) {
  auto* panel = ShownScreen<UICharInfoPanel>("CharInfoPanel");
  if (!panel) return false;
  // Read before SetDefaultTab clears it. The clearing matters too: with _tab still set,
  // InitComponent would go to STATUS instead of the tab stored here.
  if (!tab) tab = panel->CharinfoTab();
  UIValue::Instance().SetValue(Param::CharInfoTab, tab.value_or(eCHARINFOTAB::STATUS));
  panel->SetDefaultTab();
  panel->InitComponent();
  panel->Renewal(true);
  return true;
}

void UICharInfoPanel::OnCreated() {
  Base::OnCreated();
  kMainTab->EventCallBack = Bound(this, &UICharInfoPanel::OnTabMainSelect);
}

void UICharInfoPanel::OnDisabled() {
  // Lets the next opening follow CharInfoTab again.
  _tab.reset();
  if (RenderTargetChar::HasInstance()) RenderTargetChar::Instance().DestroyRenderTarget();
  Base::OnDisabled();
}

void UICharInfoPanel::InitComponent() {
  UIValue& values = UIValue::Instance();
  const std::int64_t uid = values.GetValueOr<std::int64_t>(Param::CharSelUID, 0);
  _chardata = GameInfo::Instance().GetCharData(uid);
  if (!_chardata) return;
  // Switched off first because SetCharInfoTab returns early for a live screen and would then leave
  // _tab as it was.
  for (const Part<FComponent>& tab : kTabList) tab->SetUIActive(false, false);
  const auto wanted = values.GetValueOr(Param::CharInfoTab, eCHARINFOTAB::STATUS, true);
  // With CharInfoTab at SKILL, the first opening goes to SKILL. Another InitComponent while a tab
  // is set goes to STATUS, unless SetDefaultTab was called before.
  const eCHARINFOTAB tab = _tab ? eCHARINFOTAB::STATUS : wanted;
  RenderTargetChar::Instance().object().SwitchOn(true);
  RenderTargetChar::Instance().InitRenderTargetChar(_chardata->TableID, uid, false, eCharacterType::Character);
  // Comes after the view is set up, since changing the tab resets the rotation of the figure in
  // it.
  kMainTab->SetTab(+tab, SelectEvent::Code);
  _dragging = false;
  ReleaseFourthSkill();
}

// The fourth place holds a skill only while the account has it; and never the ultimate one.
bool UICharInfoPanel::ReleaseFourthSkill() {
  // The result tells whether a request was sent. If so, CharSkillCheck leaves the renewing to the
  // reply.
  if (!GameSupport::GetCharLastSkillSlotCheck(*_chardata)) return false;
  // A copy, so her own data isn't changed here; 0 empties the place.
  auto skills = _chardata->EquipSkill;
  skills.back() = 0;
  GameInfo::Instance().Send_ReqApplySkillInChar(_chardata->CUID, skills, [](int result, const PktMsgType*) {
    if (result == 0) RenewLobby({"CharInfoPanel"});  // it was open before the server answered
  });
  return true;
}

void UICharInfoPanel::CharSkillCheck() {
  if (_chardata && !ReleaseFourthSkill() && _tab) Screen(*_tab)->SetUIActive(true, true);
}

// ---- Tabs

bool UICharInfoPanel::OnTabMainSelect(int nSelect, SelectEvent) {
  // A negative index becomes a huge unsigned number, so the one range check refuses it as well.
  const auto tab = static_cast<std::size_t>(nSelect);
  if (tab >= kTabList.size() || !kTabList[tab]) {
    MessageToastPopup::ShowNotThere();
    return false;
  }
  SetCharInfoTab(static_cast<eCHARINFOTAB>(nSelect));
  return true;
}

void UICharInfoPanel::SetCharInfoTab(eCHARINFOTAB tab) {
  const Part<FComponent>& screen = Screen(tab);
  if (screen->object().Live()) return;
  // Set before the old screen closes: the costume tab asks for CharinfoTab in its OnDisabled, to
  // learn whether the weapons come next.
  _tab = tab;
  if (Unit* heroine = RotationTarget()) heroine->object().SetLocalRotation({});
  for (const Part<FComponent>& each : kTabList)
    if (each->object().Live()) each->SetUIActive(false, true);
  auto* skills = dynamic_cast<UICharInfoTabSkillPanel*>(Screen(eCHARINFOTAB::SKILL).get());
  if (skills && tab != eCHARINFOTAB::SKILL) skills->HideSkillLevelUpEffectWithSlot();
  screen->SetUIActive(true, true);
}

void UICharInfoPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_chardata) return;
  ShowMarks();
  if (_tab) Screen(*_tab)->Renewal(bChildren);
  if (_manager) _manager->Renewal("TopPanel");
  FLocalizeString::SetLabel(kCombatPowerLabel, GameSupport::GetCombatPowerString(*_chardata, eWeaponSlot::MAIN));
}

void UICharInfoPanel::ShowMarks() {
  const GameInfo& info = GameInfo::Instance();
  const auto weapon = info.GetWeaponData(_chardata->EquipWeaponUID);
  // The order is that of kNoticeList: grade, weapon, skills, cards. The loop ends with the shorter
  // of the two lists, so a notice beyond these four is left untouched.
  const bool marks[] = {GameSupport::IsCharGradeUp(*_chardata, true), weapon && GameSupport::CheckWeaponData(*weapon),
                        GameSupport::IsCharPassiveSkillUp(*_chardata, true) ||
                            GameSupport::IsCharOpenSkillSlot(*_chardata) ||
                            GameSupport::IsCharSkillUp(*_chardata, true),
                        std::ranges::any_of(_chardata->EquipCard, [&info](std::int64_t uid) {
                          const auto card = info.GetCardData(uid);
                          return card && GameSupport::CheckCardData(*card);
                        })};
  for (std::size_t i = 0; i < std::min(std::size(marks), kNoticeList.size()); ++i) kNoticeList[i].Show(marks[i]);
}

// ---- She turns as the player drags her

Unit* UICharInfoPanel::RotationTarget() const {
  // The lobby player is preferred and the view's figure is the fallback. Callers must allow for
  // null.
  const RenderTargetChar& view = RenderTargetChar::Instance();
  if (view.RenderPlayer()) return view.RenderPlayer();
  return view.Figure();
}

void UICharInfoPanel::OnFrame() {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  if (!input || !RotationTarget()) return;
  const Vec3 pointer = input->GetTouchPos();
  const LayerCamera* camera = LayerCamera::Main();
  // A drag starts only if the press hits her picture itself. After that it goes on outside the
  // picture too, until the release.
  if (input->GetButtonDown(eKeyKind::Select))
    _dragging = camera && camera->Hit({pointer.x, pointer.y}) == &kCharTex->object();
  if (!input->GetButton(eKeyKind::Select) || input->GetButtonUp(eKeyKind::Select)) _dragging = false;
  if (_dragging)
    CharRotation(pointer.x);
  else
    _beforex = 0;
}

void UICharInfoPanel::CharRotation(float x) {
  constexpr float kSpeed = 10;  // degrees a second for each pixel
  const float before = std::exchange(_beforex, x);
  // The first sample of a drag has nothing to compare with and is just remembered.
  if (before == 0) return;
  SceneObject& heroine = RotationTarget()->object();
  // From 100 to 110 pixels in a frame of 0.02 seconds gives -10 * 10 * 0.02 = -2 degrees about the
  // y axis.
  heroine.SetLocalRotation(Euler({0, -(x - before) * kSpeed * Clock::FrameTime(), 0}) * heroine.local().rotation);
}
