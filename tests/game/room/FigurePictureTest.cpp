/*
 * Takes pictures of figures for someone to look at: the whole table in pages, six faces side by
 * side, and the marks and handles of the joints. SetUp clears the lobby away and makes a camera
 * and a sun; each test then places its figures about z = 100, aims with Look and lets two frames
 * pass before Shot. The only check is that each row of the table gives a figure.
 */
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/unit/Animations.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/room/figure/FigureUnit.h"
#include "game/room/figure/RotateAxis.h"
#include "game/ui/lobby/Lobby.h"
#include "tests/support/LobbyGallery.h"

namespace {

// Figures stand in a row far from the lobby, before a camera of their own.
class FigureGallery : public LobbyGallery {
 protected:
  void SetUp() override {
    LobbyGallery::SetUp();
    // A skip in the base's SetUp leaves only that function, so it has to be asked for here before
    // the lobby is used.
    if (IsSkipped()) return;
    // Inside this class the name Lobby means the inherited method that gives the screens, which is
    // why the next line names the class with a leading ::.
    Lobby()->HideAll();
    ::Lobby::Instance().SetLobbyBG(false);
    camera_ = NewObject("View")->Attach<SceneCamera>();
    camera_->depth = 5;
    camera_->fieldOfView = 30;
    camera_->background = {0.30f, 0.32f, 0.40f, 1};
    NewObject("Sun")->Attach<SceneLight>()->object().SetRotation(Euler({40, 20, 0}));
  }
  void Look(Vec3 from, Vec3 at) {
    camera_->object().SetPosition(from);
    camera_->object().SetRotation(LookRotation(at - from));
  }
  // The two kinds of row are made by different functions. The result may be null, and AllFigures
  // asks before it uses it.
  static FigureUnit* Figure(const GameTable::RoomFigure::Param& row) {
    return row.ContentsType == 8 ? GameSupport::CreateFigureWeapon(row.ID)
                                 : GameSupport::CreateFigure(row.ID, "", true);
  }
  Ref<SceneCamera> camera_;
};

TEST_F(FigureGallery, AllFigures) {
  std::vector<FigureUnit*> shown;
  int page = 0;
  // Ends a page. The figures are removed at once and the list is emptied, so the next page starts
  // again at the first place before the same view.
  const auto shot = [&] {
    Look({0, 1.5f, 108}, {0, 0.8f, 100});
    Frames(2);
    Shot("figures-" + std::to_string(page++));
    for (FigureUnit* figure : shown) RemoveNow(&figure->object());
    shown.clear();
  };
  for (const auto& row : Tables::Game().RoomFigures) {
    FigureUnit* figure = Figure(row);
    EXPECT_TRUE(figure) << row.Model;
    // A row without a figure is reported and left out, and the others are still pictured.
    if (!figure) continue;
    FigureData data(row.ID);
    figure->InitCostume(data);
    const auto place = static_cast<float>(shown.size());
    // Nine figures fill a page from x = 3 down to 3 - 8 * 0.75 = -3.
    figure->object().SetPosition({3 - place * 0.75f, 0, 100});
    shown.push_back(figure);
    if (shown.size() == 9) shot();
  }
  // The last page holds what is left over, and nobody if the count divides by nine.
  shot();
}

TEST_F(FigureGallery, HerFaces) {
  std::vector<FigureUnit*> shown;
  for (const auto& [face, mouth] : {std::pair{eFaceAnimation::FaceIdle, eFaceAnimation::MouthIdle},
                                    {eFaceAnimation::FaceSmile, eFaceAnimation::MouthSmile},
                                    {eFaceAnimation::FaceSurprise, eFaceAnimation::MouthSurprise},
                                    {eFaceAnimation::FaceShy, eFaceAnimation::MouthShy},
                                    {eFaceAnimation::FaceAngry, eFaceAnimation::MouthAngry},
                                    {eFaceAnimation::FacePanic, eFaceAnimation::MouthPanic}}) {
    FigureUnit* figure = GameSupport::CreateFigure(1, "", true);
    figure->InitCostume(FigureData(1));
    // Six figures from x = 0.9 down to 0.9 - 5 * 0.36 = -0.9.
    figure->object().SetPosition({0.9f - 0.36f * static_cast<float>(shown.size()), 0, 100});
    figure->PlayFigureFaceAni(face, 0, 0);
    figure->PlayFigureFaceAni(mouth, 1, mouth == eFaceAnimation::MouthShy ? 0 : 0.8f);
    shown.push_back(figure);
  }
  Look({0, 1.4f, 104}, {0, 1.3f, 100});
  // A narrower angle than the 30 of SetUp fills the picture with the heads.
  camera_->fieldOfView = 18;
  Frames(2);
  Shot("figure-faces");
}

TEST_F(FigureGallery, JointsThatCanBeTurned) {
  using Joint = FigureUnit::eEditableBoneType;
  FigureUnit* figure = GameSupport::CreateFigure(1002, "", true);
  figure->InitCostume(FigureData(1002));
  figure->object().SetPosition({0, 0, 100});
  SceneObject* light = ResourceMgr::Instance().CreateFromAssetBundle("unit", "Unit/FigureLight.prefab");
  light->SetPosition({0.9f, 1.6f, 100.6f});
  light->SetRotation(Euler({20, 300, 0}));
  for (const Vec3 from : {Vec3{0, 1, 104}, Vec3{3.6f, 1, 101.5f}}) {
    Look(from, {0, 0.8f, 100});
    const std::string side = from.x == 0 ? "front" : "side";
    figure->ShowAllSelectObject(true);
    figure->GetSelectedBoneDataOrNull(Joint::KneeLeft)->Select();
    Frames(2);
    Shot("figure-joints-" + side);
    // The marks of the joints go before the handles are shown, so each picture has one kind.
    figure->ShowAllSelectObject(false);
    figure->SelectBodyRotateAxis();
    figure->BodyRotateAxis->SelectAxis(figure->BodyRotateAxis->Y.get());
    figure->GetSelectedBoneDataOrNull(Joint::ElbowRight)->SelectRotAxis();
    figure->SetAlpha(0.4f);
    Frames(2);
    Shot("figure-handles-" + side);
    // The figure was made faint to let the handles show through; the second view needs it solid
    // again.
    figure->SetAlpha(1);
  }
}

}  // namespace
