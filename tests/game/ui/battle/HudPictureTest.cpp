/*
 * Fills the battle panel with a staged fight and keeps pictures of it at several screen sizes, to
 * be judged by eye. The two fixtures differ in the panel they open and share the same fight, so
 * their pictures can be compared. A test first calls ShowFight, then Shot, and changes the
 * resolution or the input device in between.
 */
#include <cstdlib>

#include "engine/render/Screen.h"
#include "game/app/Config.h"
#include "game/app/CustomPCInput.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/ui/battle/UIDamageText.h"
#include "tests/support/BattleStage.h"

namespace {

// The play panel as players meet it, for people to look at: GALLERY=1.
class HudPicture : public BattleStage {
 protected:
  explicit HudPicture(const char* panelName) : BattleStage(std::getenv("GALLERY"), panelName) {
    OpenPackages({"icon"});
  }
  void SetUp() override {
    if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  }
  // Runs one more frame before reading the screen, so that what was just changed is drawn.
  void Shot(const std::string& name) {
    engine.Frame(0.02f);
    KeepPicture(Screen::Read(), name);
  }
  void ShowFight() {
    panel->SetPlayer(player, nullptr);
    panel->SubPlayerHp(640, 1000, 0, 0);
    panel->InitPlayerSp(730, 300);
    panel->ShowWpnSkillBtn(true, true);
    panel->UpdateTime(TimeSpan::Seconds(83.4), true, true);
    panel->UpdateTargetHp(player, "Gravelmaw", 2600, 3000, 1000);
    // The second call takes the target from 2600 to 2300 of 3000, so the picture shows it after a
    // loss.
    panel->UpdateTargetHp(player, "Gravelmaw", 2300, 3000, 0);
    panel->UpdateTargetShield(300, 400);
    panel->buffDebuffIcon->Add(eBuffIconType::Buff_Atk, 10, true);
    panel->buffDebuffIcon->Add(eBuffIconType::Debuff_Flame, 10, true);
    panel->ActiveMonsetCount(true, 20);
    panel->LbGold->SetText("1250");
    panel->UpdateCombo(27, false);
    player->object().SetPosition({0, 0, 0});
    camera->SetInitialDefaultMode();
    Number(false, 384, {-80, 30, 0});
    Number(true, 1920, {70, 60, 0});
    Seconds(0.3f);
  }
  // A failed ASSERT_TRUE leaves this method alone; ShowFight goes on without the number.
  void Number(bool critical, int damage, Vec3 aside) {
    SceneObject* holder = NewObject("Place", &panel->object());
    // The holder takes the panel's layer, so that it belongs to what the interface shows.
    holder->layer = panel->object().layer;
    SceneObject* object = ResourceMgr::Instance().Instantiate("ui", "UI/DamageText.prefab");
    ASSERT_TRUE(object);
    object->HangUnder(holder, false);
    object->Own<UIDamageText>()->ShowDamage(player, false, critical, damage);
    // Both numbers belong to the same player; the offsets of -80 and 70 put them on either side.
    for (TextLabel* label : object->BelowAll<TextLabel>()) label->object().SetLocalPosition(aside);
  }
};
struct TouchHudPicture : HudPicture {
  TouchHudPicture() : HudPicture("GamePlayPanel") {}
};
struct KeyHudPicture : HudPicture {
  KeyHudPicture() : HudPicture("GamePlayPanel_Steam") {}
};

TEST_F(TouchHudPicture, FitsPhonesOfAnyShape) {
  ShowFight();
  Shot("hud_touch_1280x720");
  // The width grows from about 1.78 to 2.2 times the height; the wait lets the layout follow.
  Screen::SetResolution(1584, 720, false);
  Seconds(0.2f);
  Shot("hud_touch_1584x720");
}

TEST_F(KeyHudPicture, ShowsTheKeysOfTheDeviceInUse) {
  AppMgr& app = AppMgr::Instance();
  // The input and the service type are in place before the player and the panel meet, so the first
  // picture already has them.
  app.CustomInput = NewObject("Input")->Attach<CustomPCInput>();
  app.CustomInput->Init(false);
  app.configData->m_ServiceType = Config::eServiceType::Steam;
  player->TakeControl(panel);
  ShowFight();
  Shot("hud_keys_1280x720");
  Screen::SetResolution(1920, 1080, false);
  panel->m_screenEffect->ShowBossWarning(0);
  // The hints change key by key, so a kind missing here wouldn't be asked to change for the second
  // picture.
  for (eKeyKind kind : {eKeyKind::Attack, eKeyKind::Dash, eKeyKind::WeaponSkill, eKeyKind::USkill, eKeyKind::Pause})
    app.CustomInput->ChangeShowKeyMapping(kind, false);
  Seconds(0.3f);
  Shot("hud_pad_1920x1080");
}

}  // namespace
