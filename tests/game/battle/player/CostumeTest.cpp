/*
 * Checks what a heroine visibly wears and holds, both in a fight and in the lobby: costume, hair,
 * accessories, colours and weapon models. Most tests first write the wanted equipment into record,
 * the account's own data of her, and then start a stage or create a lobby heroine, which is
 * dressed from it. They judge the outcome by the names of the pieces below a bone and by the
 * switches and materials of the costume's parts. Two tests go through the costume table itself,
 * one for its models and pictures, one for a model that can't be loaded.
 */
#include <gtest/gtest.h>

#include "engine/assets/ObjectTemplate.h"
#include "engine/render/ModelPart.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/room/figure/FigureData.h"
#include "game/rules/GameSupport.h"
#include "game/ui/lobby/LobbyPlayer.h"
#include "tests/support/GameRun.h"

namespace {

using Names = std::vector<std::string>;

// Veyra in the clothes and with the weapons of the sample content.
class CostumeTest : public testing::Test {
 protected:
  // Needs run to exist already, which holds because run is declared before record.
  CostumeTest() : record(run.account.info().GetCharDataByTableID(1)) {}

  // Returns the new weapon's own id. The EquipWeapon fields want this one, while
  // EquipWeaponSkinTID takes a number of the table.
  std::int64_t Weapon(int tableId) { return run.account.server().AddWeapon(tableId); }

  // What a player sees in a hand, or on the head.
  static Names Seen(const Unit& unit, const char* bone) {
    Names names;
    // The bone is used unchecked, so the name must exist in the unit's skeleton. An empty list
    // means that nothing is to be seen there.
    for (AttachObject* piece : unit.aniEvent()->GetBoneByName(bone)->BelowAll<AttachObject>())
      names.push_back(piece->GetModelName());
    return names;
  }
  Names InHand() { return Seen(*run.heroine(), "Bip001 R Hand"); }
  static std::size_t Objects() {
    std::size_t count = 0;
    Scenes::VisitRoots([&](SceneObject& root) {
      // The count doubles as the callback's answer: it is above zero from the first object on,
      // like the true of the outer callback.
      root.VisitBranch([&](SceneObject&) { return ++count; });
      return true;
    });
    return count;
  }

  GameRun run;
  std::shared_ptr<CharData> record;
};

// Hiding and showing must bring back the weapon she changed to, not the one she started with.
TEST_F(CostumeTest, SheFightsWithHerWeaponAndChangesIt) {
  record->EquipWeapon2UID = Weapon(1003);
  run.StartStage(1);
  EXPECT_EQ(InHand(), Names{"Veyra_01_R"});
  run.Press(eKeyKind::ChangeWeapon);
  run.Seconds(0.1f);
  EXPECT_EQ(InHand(), Names{"Veyra_03_R"});
  run.heroine()->ShowWeapon(false);
  EXPECT_EQ(InHand(), Names{});
  run.heroine()->ShowWeapon(true);
  EXPECT_EQ(InHand(), Names{"Veyra_03_R"});
}

// The skin 1004 replaces the look of the first weapon, Veyra_01_R. The second, 1003, keeps its own
// model after the change.
TEST_F(CostumeTest, ASkinChangesTheLookOfItsOwnWeaponOnly) {
  record->EquipWeapon2UID = Weapon(1003);
  record->EquipWeaponSkinTID = 1004;
  run.StartStage(1);
  EXPECT_EQ(InHand(), Names{"Veyra_04_R"});
  run.heroine()->ChangeWeapon(false);
  EXPECT_EQ(InHand(), Names{"Veyra_03_R"});
}

// Counts the objects of all scenes before and after dressing her three times in the same clothes.
// One object left behind each time would make the count three higher. The pause before the second
// count gives replaced pieces time to go.
TEST_F(CostumeTest, NothingStaysBehindWhenSheIsDressedAnew) {
  record->EquipWeapon2UID = Weapon(1002);
  run.StartStage(1);
  run.Seconds(0.5f);
  Player& her = *run.heroine();
  const std::size_t before = Objects();
  for (int i = 0; i < 3; ++i) her.costumeUnit()->SetCostume(record);
  run.Seconds(0.1f);
  EXPECT_EQ(Objects(), before);
  EXPECT_EQ(InHand(), Names{"Veyra_01_R"});
}

// CostumeTest takes no parameter, so the interface adds GetParam beside it; run and record come
// from CostumeTest.
struct EachCostume : CostumeTest, testing::WithParamInterface<int> {};

// What belongs to the lobby stays there.
TEST_P(EachCostume, IsWornInTheFight) {
  // The number of a costume holds its heroine: 13002 / 1000 = 13. Heroine 1 is in the account from
  // the start, the others have to be added before their record can be fetched.
  const int heroine = GetParam() / 1000;
  if (heroine > 1) run.account.server().AddChar(heroine);
  record = run.account.info().GetCharDataByTableID(heroine);
  record->EquipCostumeID = GetParam();
  // Captured from before the loading until after the attack and the victory scene, so a complaint
  // from any of these steps fails the test at the end.
  testing::internal::CaptureStderr();
  run.StartStage(1, heroine);
  const CostumeBody* body = run.heroine()->costumeUnit()->CostumeBody();
  ASSERT_TRUE(body);
  EXPECT_FALSE(run.heroine()->object().Child("model")) << "she wears her usual clothes, too";
  EXPECT_EQ(Seen(*run.heroine(), "Socket_head"), GetParam() == 1002 ? Names{"Veyra_02_Hair"} : Names{});
  const SceneObject* scarf = body->object().Child("lobbyOnly");
  // Passes both for a costume without such a part and for one whose part is switched off.
  EXPECT_FALSE(scarf && scarf->ownSwitch());
  const std::string& weapon = run.heroine()->boWeapon()->data()->TableData->ModelR;
  // The table holds a path, the piece only its last part. Without a slash rfind gives npos, and
  // npos + 1 is 0, so the whole name stays. An empty path means an empty right hand.
  EXPECT_EQ(InHand(), weapon.empty() ? Names{} : Names{weapon.substr(weapon.rfind('/') + 1)});

  run.Press(eKeyKind::Attack);
  run.Seconds(0.5f);
  EXPECT_TRUE(run.heroine()->PlayDirector("Win01"));
  run.Seconds(2);
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
}
// Gives 1001, 1002, 1003, 2001 and so on up to 13003, which also serve as the names of the tests.
std::vector<int> AllCostumes() {  // three for each heroine
  std::vector<int> ids;
  for (int heroine = 1; heroine <= 13; ++heroine)
    for (int costume = 1; costume <= 3; ++costume) ids.push_back(heroine * 1000 + costume);
  return ids;
}
INSTANTIATE_TEST_SUITE_P(All, EachCostume, testing::ValuesIn(AllCostumes()),
                         [](const auto& info) { return std::to_string(info.param); });

// The bits of a costume's state: her own hair, without accessories, the other parts.
TEST_F(CostumeTest, ACostumeShowsWhatThePlayerChose) {
  struct Case {
    int flags;
    bool ownHair, accessories, parts;
  };
  record->EquipCostumeID = 1002;
  LobbyPlayer* her = GameSupport::CreateLobbyPlayer(record);
  ASSERT_TRUE(her);
  const CostumeBody* body = her->costumeUnit()->CostumeBody();
  ASSERT_TRUE(body);
  // One body goes through the cases in turn, so each must also undo the one before: after 4 the
  // accessories have to return for 8. The last joins the three bits, 2 + 4 + 8 = 14. Naming Case
  // in the first element lets the others go without it.
  for (const Case& one : {Case{0, false, true, true},
                          {2, true, true, true},
                          {4, false, false, true},
                          {8, false, true, false},
                          {14, true, false, false}}) {
    her->costumeUnit()->SetCostumeBody(1002, 0, one.flags);
    EXPECT_EQ(body->kBaseHair->ownSwitch(), one.ownHair) << one.flags;
    // Own hair and costume hair exclude each other, and so do the two sets of other parts below.
    EXPECT_EQ(body->CostumeHair()->ownSwitch(), !one.ownHair) << one.flags;
    EXPECT_EQ(body->kAttachList[0]->ownSwitch(), one.accessories) << one.flags;
    EXPECT_EQ(body->BaseOtherParts->ownSwitch(), one.parts) << one.flags;
    EXPECT_EQ(body->AttachOtherParts->ownSwitch(), !one.parts) << one.flags;
  }
}

TEST_F(CostumeTest, EachColourOfACostumeHasItsMaterials) {
  record->EquipCostumeID = 1002;
  LobbyPlayer* her = GameSupport::CreateLobbyPlayer(record);
  ASSERT_TRUE(her);
  // This reference is kept through all the changes of colour, so SetCostumeBody has to recolour
  // the same body rather than make another. The material is read from the mesh afresh each time.
  const CostumeResMaterial& dyed = her->costumeUnit()->CostumeBody()->kCostumeResMaterialList[0];
  const auto slot = static_cast<std::size_t>(dyed.kMaterialIndex);
  std::vector<Colour> colours;
  int count = 0;
  ASSERT_TRUE(CostumeBody::HasColor(1002, count));
  for (int i = 0; i < count; ++i) {
    her->costumeUnit()->SetCostumeBody(1002, i, 0);
    colours.push_back(dyed.kMesh->materials[slot]->GetColour("_Color"));
  }
  EXPECT_NE(colours[0], colours[1]);
  EXPECT_NE(colours[1], colours[2]);
  her->costumeUnit()->SetCostumeBody(1002, 99, 0);  // there is none: she keeps what she wears
  // The loop ended on the last colour, which is colours[2] when the costume has three.
  EXPECT_EQ(dyed.kMesh->materials[slot]->GetColour("_Color"), colours[2]);
}

TEST_F(CostumeTest, AFigureWearsWhatItsRecordSays) {
  SceneObject* made = CostumeBody::MakeModel("Costume/Veyra_02");
  ASSERT_TRUE(made);
  auto* body = made->Own<CostumeBody>();
  FigureData data(1);  // Veyra
  // A copy, because the row in the table is shared and const. It has to outlive the call that
  // reads it through data.
  GameTable::RoomFigure::Param figure = *data.tableData;
  figure.ContentsIndex = 1002;
  data.tableData = &figure;
  data.CostumeColor = 2;
  data.CostumeStateFlag = 4;  // without accessories
  body->InitCostumeBody(data);
  const CostumeResMaterial& dyed = body->kCostumeResMaterialList[0];
  // Colour 2 means the very material at index 2 of the list, not just one that looks alike.
  EXPECT_EQ(dyed.kMesh->materials[static_cast<std::size_t>(dyed.kMaterialIndex)], dyed.kMaterialList[2]);
  EXPECT_FALSE(body->kAttachList[0]->ownSwitch());
  EXPECT_EQ(body->kBaseHair->layer, +eLayer::Figure);
}

// The weapon is hidden until ShowAttachedObject asks for it. Its effect stays off for the first
// weapon and goes on with the look of 1004.
TEST_F(CostumeTest, AtHomeHerWeaponIsHeldReadyButHidden) {
  LobbyPlayer* her = GameSupport::CreateLobbyPlayer(record);
  ASSERT_TRUE(her);
  EXPECT_EQ(Seen(*her, "Bip001 R Hand"), Names{});
  her->costumeUnit()->ShowAttachedObject(true);
  EXPECT_EQ(Seen(*her, "Bip001 R Hand"), Names{"Veyra_01_R"});
  const CostumeUnit& costume = *her->costumeUnit();
  EXPECT_FALSE(costume.GetAttachObject(AttachObject::eTYPE::WEAPON_R)->kEffectList[0]->ownSwitch());
  her->costumeUnit()->SetWeaponAttachTableData(1004, true, true);
  EXPECT_TRUE(costume.GetAttachObject(AttachObject::eTYPE::WEAPON_R)->kEffectList[0]->ownSwitch()) << "it glows";
  EXPECT_EQ(Seen(*her, "Bip001 R Hand"), Names{"Veyra_04_R"});
}

TEST_F(CostumeTest, EachHasItsModelAndItsPictures) {
  ResourceMgr& resources = ResourceMgr::Instance();
  // Goes through the whole table with EXPECT, so one run names all that is missing. Row 1002
  // needs, among others, a ListSlot picture whose name ends in "_1002".
  for (const auto& row : Tables::Game().Costumes) {
    EXPECT_TRUE(resources.LoadFromAssetBundle<ObjectTemplate>("item", "Item/" + row.Model + ".prefab")) << row.Model;
    const std::string heroine = Tables::Game().FindCharacter(row.CharacterID)->Icon + "_" + std::to_string(row.ID);
    for (const std::string& picture :
         {"Item/" + row.Icon, "Char/ListSlot/ListSlot_" + heroine, "Char/MainSlot/MainSlot_" + heroine})
      EXPECT_TRUE(resources.LoadFromAssetBundle<Texture>("icon", "Icon/" + picture + ".png")) << picture;
  }
}

TEST_F(CostumeTest, WithoutItsModelACostumeLeavesHerUsualClothes) {
  record->EquipCostumeID = 1003;
  std::string& model = const_cast<GameTable::Costume::Param*>(Tables::Game().FindCostume(1003))->Model;
  // The path in the shared table is swapped for one that leads to no model. It goes back right
  // after the heroine is made and before the first ASSERT, which would leave the test and keep the
  // wrong path for those that follow.
  const std::string usual = std::exchange(model, "Costume/Veyra_99");
  LobbyPlayer* her = GameSupport::CreateLobbyPlayer(record);
  model = usual;
  ASSERT_TRUE(her);
  EXPECT_TRUE(her->aniEvent());
  EXPECT_FALSE(her->costumeUnit()->CostumeBody());
}

}  // namespace
