#pragma once
#include <memory>
#include <optional>

#include "game/rules/RuleEnums.h"
#include "game/ui/framework/Screen.h"

struct CharData;
class Unit;

// One of the player's heroines, whom CharSelUID names: she stands there and can be turned, and five tabs show and
// change what makes her strong.
class UICharInfoPanel : public FComponent {
  CLASS(UICharInfoPanel, FComponent)
 public:
  Part<TextureView> kCharTex;
  Part<FTab> kMainTab;
  std::vector<Part<AtlasSprite>> kNoticeList;  // marks of the tabs
  std::vector<Part<FComponent>> kTabList;      // by eCHARINFOTAB
  Part<TextLabel> kCombatPowerLabel;

  const std::shared_ptr<::CharData>& CharData() const { return _chardata; }
  std::optional<eCHARINFOTAB> CharinfoTab() const { return _tab; }  // none until one was chosen
  void SetCharInfoTab(eCHARINFOTAB tab);
  void SetDefaultTab() { _tab.reset(); }  // the next opening shows the tab that CharInfoTab names
  void CharSkillCheck();

  void OnCreated() override;
  void OnDisabled() override;
  void OnFrame() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  bool OnTabMainSelect(int nSelect, SelectEvent type);
  const Part<FComponent>& Screen(eCHARINFOTAB tab) const { return kTabList[+tab]; }
  bool ReleaseFourthSkill();
  void ShowMarks();
  void CharRotation(float x);
  Unit* RotationTarget() const;

  std::optional<eCHARINFOTAB> _tab;
  std::shared_ptr<::CharData> _chardata;
  bool _dragging = false;
  float _beforex = 0;  // of the pointer; 0 before the first sample
};
DESCRIBE(UICharInfoPanel, kCharTex, kMainTab, kNoticeList, kTabList, kCombatPowerLabel)
OPERATIONS(UICharInfoPanel, CharSkillCheck)

// After another screen has used her view: the panel shows her as before, or on that tab. False when it isn't open.
bool ShowHeroineAgain(std::optional<eCHARINFOTAB> tab = {});

// Her look on all tabs but the weapons': without them, as in the lobby.
void ShowAtHome();
