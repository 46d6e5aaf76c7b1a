#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/player/AttachObject.h"
#include "game/battle/player/CostumeBody.h"
#include "game/data/GameTable.h"

class ModelPart;
class Unit;
enum class eWeaponSlot : std::int32_t;
struct CharData;
struct WeaponData;

// Dresses a character's model: the body of the costume, and the weapons in her hands. In battle two weapon items are
// ready, of which one shows; everywhere else weapons are attached as any other piece.
class CostumeUnit : public Component {
  CLASS(CostumeUnit, Component)
 public:
  struct sWeaponItem {
    std::int64_t UID{};
    std::shared_ptr<WeaponData> Data;  // only if it was built from a record
    Ref<AttachObject> LeftObj, RightObj, LeftSubObj, RightSubObj, LeftSub2Obj, RightSub2Obj;
    Ref<Unit> AddedUnitWeapon;

    std::array<Ref<AttachObject>*, 6> Pieces();  // in the order of the table's models
    void Show(bool show);
    ~sWeaponItem();
  };

  const GameTable::Costume::Param* Param = nullptr;

  const std::shared_ptr<CharData>& charData() const { return m_charData; }
  ::CostumeBody* CostumeBody() const { return _costumebody.get(); }

  void InitCostumeChar(const std::shared_ptr<CharData>& chardata, bool bweaponshow);
  void InitCostumeChar(int tableid, bool bweaponshow);
  ::CostumeBody* LoadModel(const std::string& strmodel);

  void SetCostume(const std::shared_ptr<CharData>& chardata, bool bweaponshow);  // lobby and screens
  void SetCostume(const std::shared_ptr<CharData>& charData);                    // battle
  void SetCostume(const std::shared_ptr<CharData>& charData, const std::shared_ptr<WeaponData>& mainWeaponData,
                  const std::shared_ptr<WeaponData>& subWeaponData);  // arena opponents and clones
  void SetCostumeBody(const std::shared_ptr<CharData>& chardata);
  void SetCostumeBody(int costumeid, int costumecolor, int costumestateflag);

  void SetWeaponAttach(const std::shared_ptr<CharData>& chardata, bool bweaponshow);
  void SetWeaponAttachTableData(int weapontableid, bool wake, bool bweaponshow);
  std::unique_ptr<sWeaponItem> CreateWeaponItemOrNull(const CharData& charData, std::int64_t weaponUID,
                                                      eWeaponSlot wpnSlot);
  std::unique_ptr<sWeaponItem> CreateWeaponItemOrNull(const CharData& charData,
                                                      const std::shared_ptr<WeaponData>& weaponData, bool isMainWeapon);
  void ShowWeaponByWeaponUID(std::int64_t weaponUID);
  void ShowWeaponByIndex(int index);
  void HideWeapon();
  sWeaponItem* GetWeaponItemOrNull(int index) const;

  void ShowObject(const std::string& objName, bool show);  // a mesh of the costume's body
  AttachObject* AttachItem(const std::string& strmodel, bool bmaxwake, bool skipRemoveAttachItem);
  void RemoveAttachItem(AttachObject::eTYPE slottype);
  AttachObject* GetAttachObject(AttachObject::eTYPE type) const;
  void ShowAttachedObject(bool show);
  AttachObject* LoadWeaponOrNull(const std::string& path, bool isWeaponMaxWake);
  void AddTagMesh(std::vector<Ref<ModelPart>>& meshlist, const std::string& tag) const;
  static SceneObject* FindChildByName(const std::string& name, SceneObject* ThisGObj);

  void OnDestroyed() override;

 private:
  void SetWeaponAttach(const GameTable::Weapon::Param& look, bool wake);
  std::unique_ptr<sWeaponItem> MakeWeaponItem(const WeaponData& weapon, int skin);
  void HangOnBone(AttachObject& piece);

  std::vector<Ref<AttachObject>> _attachobj;
  std::shared_ptr<CharData> m_charData;
  Ref<::CostumeBody> _costumebody;
  std::array<std::unique_ptr<sWeaponItem>, 2> mWeaponItem;  // main, sub
};
