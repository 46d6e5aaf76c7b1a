/*
 * Shows the grades before and after a promotion, taken from the arena's world, and waits for a
 * tap. Closing has two steps: the popup closes at once, and a tenth of a second later it lets the
 * result popup take input again.
 */
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/data/GameTable_Arena.h"
#include "game/modes/arena/UIArenaResultPopup.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/ui/framework/Texts.h"

// The grade that a promotion series brought, over the result. A tap anywhere closes it.
class UIArenaGradeUpPopup : public FComponent {
  CLASS(UIArenaGradeUpPopup, FComponent)
 public:
  Part<TextLabel> LbDesc;
  Part<AtlasSprite> SprBeforeGrade, SprCurrentGrade;

  void OnClickClose() override;

  void Plan(ScreenPlan& plan) const override { plan.NoButton("OnClickClose"); }
  void InitComponent() override;
  void OnFrame() override;

 private:
  void SendToResultPanel();
};
DESCRIBE(UIArenaGradeUpPopup, LbDesc, SprBeforeGrade, SprCurrentGrade)
REGISTER_CLASS(UIArenaGradeUpPopup)

void UIArenaGradeUpPopup::InitComponent() {
  constexpr int kYouAreNow = 3167;
  const auto* world = dynamic_cast<WorldPVP*>(World::Current());
  // Both grades are needed. If one is absent, or the current world is no WorldPVP, sprites and
  // text stay as they are.
  if (!world || !world->ParamBeforeGrade || !world->ParamCurrentGrade) return;
  SprBeforeGrade->sprite = world->ParamBeforeGrade->Icon;
  SprCurrentGrade->sprite = world->ParamCurrentGrade->Icon;
  FLocalizeString::SetLabel(LbDesc, kYouAreNow, {Text(world->ParamCurrentGrade->Name)});
}

void UIArenaGradeUpPopup::OnFrame() {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  // Plan declares that OnClickClose has no button, so the press is polled here in each frame.
  if (input && input->GetButtonDown(eKeyKind::Select)) OnClickClose();
}

// The same tap mustn't close the result, too.
void UIArenaGradeUpPopup::OnClickClose() {
  constexpr float kUntilNextTap = 0.1f;
  // A popup that is closing already ignores further taps, so the delayed call isn't set twice.
  if (bClose()) return;
  Base::OnClickClose();
  Later("SendToResultPanel", kUntilNextTap, &UIArenaGradeUpPopup::SendToResultPanel);
}

void UIArenaGradeUpPopup::SendToResultPanel() {
  auto* result = _manager ? _manager->GetUI<UIArenaResultPopup>("ArenaResultPopup") : nullptr;
  if (result) result->PossibleToInput = true;
}
