#pragma once
#include <vector>

#include "engine/base/Maths.h"
#include "engine/object/Object.h"

class ByteReader;
class ByteWriter;
class ModelPart;
class RotateAxis;
class SceneLight;
class SceneObject;

// One light of the figure room, with its marker and the handle that turns it.
struct sLightObjInfo {
  Ref<SceneObject> ShowingObj;
  Ref<SceneLight> Light;
  Ref<RotateAxis> RotAxis;

  void Init(SceneObject& lightObj, const SceneLight& defaultLight);  // where and as that one shines
  void Reset();                                                      // back to that
  void Destroy();
  void SaveToBinary(ByteWriter& writer) const;
  void LoadFromBinary(ByteReader& reader);

  void Select();
  void Unselect();
  void ShowRotAxis(bool show);
  void Show(bool show, bool withRotAxis);  // its marker; it shines all the same

 private:
  Vec3 mOriginPos;
  Quat mOriginRot;
  Colour mOriginColor{1, 1, 1, 1};
  float mOriginIntensity = 1;
  std::vector<Ref<ModelPart>> mListRenderer;
};
