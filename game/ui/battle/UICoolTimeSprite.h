/*
 * Declares the view of one skill. Init binds it to the skill's action, and from then on OnFrame
 * reads the state from there, so nobody has to report that a cooldown began or ended.
 */
#pragma once
#include "game/ui/framework/Screen.h"

class ActionSelectSkillBase;

// One of her equipped skills, and when it can be used again.
class UICoolTimeSprite : public FUnit {
  CLASS(UICoolTimeSprite, FUnit)
 public:
  Part<TextureView> SkillTex;
  Part<AtlasSprite> SkillUpSpr, SprCoolTime;
  Part<TextLabel> LbCoolTime;

  void Init(ActionSelectSkillBase* actionSelectedSkill, const std::string& icon, const std::string& upicon);
  void Show(bool show) { object().SwitchOn(show); }

  void OnFrame() override;

 private:
  // While this is empty, the skill is drawn as ready.
  Ref<ActionSelectSkillBase> mActionSelectedSkill;
  float mRemainTime = 0;
};
DESCRIBE(UICoolTimeSprite, SkillTex, SkillUpSpr, SprCoolTime, LbCoolTime)
