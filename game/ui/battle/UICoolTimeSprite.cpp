/*
 * Asks a skill each frame whether it can be used and shows the wait as a shrinking fill and a
 * number of seconds.
 */
#include "game/ui/battle/UICoolTimeSprite.h"

#include "game/battle/actions/ActionSelectSkillBase.h"

REGISTER_CLASS(UICoolTimeSprite)

void UICoolTimeSprite::Init(ActionSelectSkillBase* actionSelectedSkill, const std::string& icon, const std::string&) {
  // Without an icon the sprite stays as it was, shown or not.
  if (!icon.empty()) {
    SkillUpSpr.Show(true);
    SkillUpSpr->sprite = icon;
    SkillUpSpr->TakeNativeSize();
  }
  SprCoolTime->fill = 0;
  LbCoolTime->SetText("");
  mActionSelectedSkill = actionSelectedSkill;
  mRemainTime = 0;
}

void UICoolTimeSprite::OnFrame() {
  const ActionSelectSkillBase* skill = mActionSelectedSkill.get();
  const bool ready = !skill || skill->PossibleToUse, cools = !ready && skill->PassingCoolTime;
  mRemainTime = cools ? skill->CalcMaxCoolTime - skill->CoolTime : 0;
  // With a cooldown of 8 seconds of which 6 have passed, 2 remain and the fill is 0.25. A skill
  // that is barred for another reason is covered fully and shows no number; testing the maximum
  // above 0 avoids a division by zero.
  SprCoolTime->fill = ready ? 0 : cools && skill->CalcMaxCoolTime > 0 ? mRemainTime / skill->CalcMaxCoolTime : 1;
  LbCoolTime->SetText(cools ? FLocalizeString::Filled("{0:F0}", {mRemainTime}) : "");
}
