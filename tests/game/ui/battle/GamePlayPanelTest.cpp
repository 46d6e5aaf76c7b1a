/*
 * Feeds the fight's panel with numbers directly and reads back what its bars, labels and effects
 * show. Most calls pass the new total along with its maximum, so the expected picture follows from
 * the arguments. What changes at once is checked right after the call, and what is animated only
 * after Seconds has let time pass. Two tests switch the panel off halfway through an animation and
 * on again, to see that nothing stale is left.
 */
#include "engine/ui/Interface.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/ui/battle/UIDamageText.h"
#include "tests/support/BattleStage.h"

namespace {

struct GamePlayPanelTest : BattleStage {
  // Counts bubbles that are both switched on and filled to the top; a partly filled one is left
  // out.
  int FullBubbles() const {
    int full = 0;
    for (const auto& bubble : panel->playerSpBubbles)
      full += bubble->sprNormal->object().ownSwitch() && bubble->sprNormal->fill >= 1;
    return full;
  }
};

TEST_F(GamePlayPanelTest, BarsFollowHitPointsAndSkillPoints) {
  panel->SetPlayer(player, nullptr);
  EXPECT_EQ(panel->m_playerHp->Now(), 1000);
  panel->SubPlayerHp(600, 1000, 0, 0);
  EXPECT_EQ(panel->m_playerHp->Now(), 600);
  EXPECT_FALSE(panel->m_screenEffect->dangerHp->ownSwitch());
  // The glow starts at 30 percent inclusive: 300 of 1000 lights it, and 301 puts it out again.
  panel->SubPlayerHp(300, 1000, 0, 0);
  EXPECT_TRUE(panel->m_screenEffect->dangerHp->ownSwitch());
  panel->AddPlayerHp(301, 1000, 0, 0);
  EXPECT_FALSE(panel->m_screenEffect->dangerHp->ownSwitch());

  // A bubble holds 200 points, so 900 fills four and leaves 100 for the fifth, which is half. The
  // second number is what the skill needs: 900 covers 400.
  panel->InitPlayerSp(900, 400);
  EXPECT_EQ(FullBubbles(), 4);
  EXPECT_FLOAT_EQ(panel->playerSpBubbles[4]->sprNormal->fill, 0.5f);
  EXPECT_TRUE(panel->playerSpBubbles[0]->OnPossibleSkill());
  EXPECT_FALSE(panel->psMaxSp->ownSwitch());
  panel->AddPlayerSp(1000, 400);
  EXPECT_EQ(FullBubbles(), 5);
  EXPECT_TRUE(panel->psMaxSp->ownSwitch());
  // One point short of the 400 needed: 399 fills one bubble, leaves 199 in the second, and the
  // skill is no longer possible.
  panel->SubPlayerSp(399, 1000, 400);
  EXPECT_EQ(FullBubbles(), 1);
  EXPECT_FALSE(panel->psMaxSp->ownSwitch() || panel->playerSpBubbles[0]->OnPossibleSkill());
}

TEST_F(GamePlayPanelTest, TheGlowOfDangerFollowsTheWindowsEdges) {
  SceneObject& danger = *panel->m_screenEffect->dangerHp;
  danger.SwitchOn(true);
  Seconds(0.04f);
  EXPECT_EQ(danger.Own<Widget>()->width, 1280);
  // No frame runs between this and the check, so the widget has to follow the new size
  // immediately.
  Screen::SetResolution(1600, 720, false);
  EXPECT_EQ(danger.Own<Widget>()->width, 1600);
}

TEST_F(GamePlayPanelTest, TheClockWarnsWhenTimeRunsOut) {
  struct Case {
    double seconds;
    bool hundredths, limited;
    const char* text;
    float blue;
  };
  // Hundredths are cut off, not rounded: 12.349 gives 12.34. Whole hours drop out, so 3900
  // seconds, or 65 minutes, read 05:00. Blue stays at 1 without a limit; with one it is 0.07 above
  // 45 seconds and 0 from 45 on.
  for (const Case& one : {Case{12.349, true, false, "00:12.34", 1},
                          {3900, false, false, "05:00", 1},
                          {46, false, true, "00:46", 0.07f},
                          {45, false, true, "00:45", 0},
                          {60, false, true, "01:00", 0.07f}}) {
    panel->UpdateTime(TimeSpan::Seconds(one.seconds), one.hundredths, one.limited);
    EXPECT_EQ(panel->lbTime->text, one.text);
    EXPECT_FLOAT_EQ(panel->lbTime->colour.b, one.blue) << one.text;
  }
}

TEST_F(GamePlayPanelTest, TheBossBarComesAndGoesWithTheBoss) {
  auto* boss = NewObject("Boss")->Attach<ToldPlayer>();
  panel->UpdateTargetHp(boss, "Gravelmaw", 2500, 2500, 1000);
  EXPECT_TRUE(panel->m_TargetHP->object().Live());
  EXPECT_EQ(panel->lbTargetName->text, "Gravelmaw");
  panel->UpdateTargetHp(boss, "Gravelmaw", 2000, 2500, 0);
  EXPECT_EQ(panel->m_TargetHP->Now(), 2000);
  EXPECT_EQ(panel->CurrentActiveTarget(), boss);
  panel->UpdateTargetShield(0, 0);
  EXPECT_FALSE(panel->m_TargetShield->object().ownSwitch());
  // Zero hit points take the bar away and also make the panel forget its target.
  panel->UpdateTargetHp(boss, "Gravelmaw", 0, 2500, 0);
  EXPECT_FALSE(panel->m_TargetHP->object().ownSwitch() || panel->CurrentActiveTarget());
}

TEST_F(GamePlayPanelTest, TheComboFadesWhenItEnds) {
  const ScreenEffect& effects = *panel->m_screenEffect;
  panel->UpdateCombo(1234, false);
  EXPECT_EQ(effects.kComboFixedCount->text, "1,234");
  // Half the gauge is left after 1.5 seconds, so a combo lasts about 3 seconds without a new hit.
  Seconds(1.5f);
  EXPECT_NEAR(effects.KComboGauge->fill, 0.5f, 0.05f);
  // A count of zero starts the fade instead of hiding the count: it is still there after 0.5
  // seconds and gone by 0.9.
  panel->UpdateCombo(0, false);
  Seconds(0.5f);
  EXPECT_TRUE(effects.kComboFixed->Live());
  Seconds(0.4f);
  EXPECT_FALSE(effects.kComboFixed->Live());
}

TEST_F(GamePlayPanelTest, SkillsAreNamedAgainWhenThePanelWentOffDuringABanner) {
  ScreenEffect& effects = *panel->m_screenEffect;
  const SceneObject& banner = effects.aniSkills[0]->object();
  effects.ShowSkillName({"One"});
  Seconds(0.2f);
  panel->SetUIActive(false, false);
  Seconds(0.2f);
  panel->SetUIActive(true, false);
  EXPECT_FALSE(banner.Live());
  // The interrupted banner must have given its place back, because the new name is expected in the
  // same first slot.
  effects.ShowSkillName({"Two"});
  ASSERT_TRUE(banner.Live());
  EXPECT_EQ(banner.Below<TextLabel>()->text, "Two");
}

TEST_F(GamePlayPanelTest, DamageFloatsWhereItWasDone) {
  SceneObject* object = ResourceMgr::Instance().Instantiate("ui", "UI/DamageText.prefab");
  ASSERT_TRUE(object);
  object->HangUnder(&panel->object(), false);
  auto* text = object->Own<UIDamageText>();
  // Player and camera are placed before the damage is shown, so the text is expected halfway
  // across the view.
  player->object().SetPosition({0, 0, 0});
  camera->SetInitialDefaultMode();
  text->ShowDamage(player, false, false, 0);
  EXPECT_TRUE(text->IsHide);
  // The third argument chooses the label: true uses criticalDamage, false charDamage.
  text->ShowDamage(player, true, true, 12345);
  EXPECT_EQ(text->criticalDamage->text, "12,345");
  EXPECT_TRUE(text->criticalDamage->object().Live() && !text->charDamage->object().Live());
  Seconds(0.1f);
  const Vec3 shown = LayerCamera::Main()->ToViewport(object->World().position);
  EXPECT_NEAR(shown.x, 0.5f, 0.05f);
  Seconds(1);
  EXPECT_TRUE(text->IsHide);
  EXPECT_FALSE(text->criticalDamage->object().Live());
}

TEST_F(GamePlayPanelTest, NothingThatMovedStaysBehindACutScene) {
  SceneObject* object = ResourceMgr::Instance().Instantiate("ui", "UI/DamageText.prefab");
  object->HangUnder(&panel->object(), false);
  auto* text = object->Own<UIDamageText>();
  panel->m_playerHp->Set(1000, 1000, false);
  // Starts three things that move: the bar's trailing loss, a damage text and the supporter's
  // talk. The panel goes off while they are under way.
  panel->m_playerHp->Sub(250);
  text->ShowDamage(player, true, false, 250);
  panel->ShowSupporterTalking(2);
  Seconds(0.2f);
  panel->SetUIActive(false, false);
  // Hit points still change while the panel is off: 1000 less 250 and then 50 leaves 700. Only 0.1
  // seconds after the return the trailing part must already stand at 0.7, so it may not replay the
  // loss.
  panel->m_playerHp->Sub(50);
  Seconds(0.2f);
  panel->SetUIActive(true, false);
  Seconds(0.1f);
  EXPECT_TRUE(text->IsHide);
  EXPECT_FALSE(text->charDamage->object().Live());
  EXPECT_FALSE(panel->sprSupporterTalking->object().Live());
  EXPECT_EQ(panel->m_playerHp->kLabel->text, "700 / 1000");
  EXPECT_FLOAT_EQ(panel->m_playerHp->kSubSpr->fill, 0.7f);
}

TEST_F(GamePlayPanelTest, KnowsWhetherOneOfItsButtonsWasPressedLast) {
  // Taps the place on the screen, so the press takes the same way through the interface as a
  // player's would.
  auto press = [](const SceneObject& object) {
    const Vec3 at = LayerCamera::Main()->ToScreen(object.World().position);
    Interface::Current().TapAt({at.x, at.y});
  };
  EXPECT_FALSE(panel->IsSelectBtns());
  press(panel->btnDash->object());
  EXPECT_TRUE(panel->IsSelectBtns());
  // The pause button does not count as one of them, so pressing it clears the answer that dash
  // gave.
  press(panel->BtnPause->object());
  EXPECT_FALSE(panel->IsSelectBtns());
}

}  // namespace
