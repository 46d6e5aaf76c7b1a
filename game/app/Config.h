#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "game/app/AppMgr.h"

class Font;

// Where assets come from.
ENUM(eResLoadType, std::int32_t, Folder, Resources, AssetBundle_Local, AssetBundle_Server, AssetBundle_Mix)

// The build's configuration: the built-in asset "System/Config", read once at the start.
class Config : public Asset {
 public:
  NESTED_ENUM(eServiceType, std::int32_t, Japan, Global, ChinaTelvo, Steam, Nintendo)
  NESTED_ENUM(eServerSelectType, std::int32_t, InternalTest, ExternalQA, CloudServer, Local, Custom, _MAX_)
  NESTED_ENUM(eInitLanguage, std::int32_t, System, Kor, Jpn, Eng, Chs, Cht, Esp)
  NESTED_ENUM(eEditorTableLoadType, std::int32_t, Editor, Real)
  using eResLoadType = ::eResLoadType;

  // What the enciphered fields are read with, by their names.
  struct CipherKeys {
    std::string TestPatchServerAddr;
    std::string m_PatchServerAddr;
    std::string PushServerKey;
    std::string GlobalPushServerKey1;
    std::string GlobalPushServerKey2;
  };

  std::array<std::string, 5> m_TestAddr;  // login servers, by m_ServerSelectType
  std::array<std::uint16_t, 5> m_TestPort{};
  std::string m_liveReviewVersion;
  std::string m_svnrevision;
  std::string m_version;  // "1.2.3"
  int m_serverversionmain = 0;
  int m_serverversionsub = 0;
  std::string m_dateVersion;
  int m_buildVersionCode = 1;
  eServiceType m_ServiceType = eServiceType::Japan;
  bool m_Network = true;             // false: everything is answered by the offline server
  std::string m_ServerCertificates;  // whom the game servers are trusted by: a PEM file beside the packages; empty: the
                                     // system's authorities
  bool m_NetworkTest = false;
  bool m_LivePush = false;
  std::int64_t m_TestAccountUUID = 0;
  std::string m_TestDeviceUniqueIdentifier;
  std::string TestPatchServerAddr;  // enciphered, as are the next and the push keys
  std::string m_PatchServerAddr;
  float DisconnectWaitTime = 1200;  // seconds away that lead back to the title
  eServerSelectType m_ServerSelectType = eServerSelectType::InternalTest;
  std::string PushServerKey;
  std::string GlobalPushServerKey1;
  std::string GlobalPushServerKey2;
  std::string PushTopicAddr;  // of the push service: "https://push.example"
  std::uint32_t m_SteamAppID = 0;
  std::string m_ApplicationID;  // the build's name in the store for Android: "com.example.game"
  bool _Tutorial = true;
  eInitLanguage m_InitLanguage = eInitLanguage::System;
  eResLoadType m_resLoadType = eResLoadType::Folder;
  AppMgr::eResPlatform ResLoadPlatformType = AppMgr::eResPlatform::ios;
  eEditorTableLoadType m_EditorTableLoadType = eEditorTableLoadType::Editor;
  bool RemoteTest = false;
  std::vector<std::string> m_listAssetBundleName;   // those that can be downloaded
  std::vector<std::string> m_localAssetBundleName;  // those that ship with the application
  std::vector<std::string> m_AssetBundleNames;      // the title's working list
  std::string m_androidBuildLocation;
  std::string m_iosBuildLocation;
  std::string PCBuildLocation;
  std::string m_macBuildLocation;
  int m_androidversionCode = 0;
  std::string m_androidversionName;
  bool m_debugBuild = false;
  std::string m_defineDebug;
  std::string m_defineRelease;
  bool m_SplitApllicationBinary = false;
  std::vector<Ref<Font>> m_listLocalizeFont;  // by language
  std::vector<int> m_listLocalizeFontSize;
  std::vector<int> m_listLocalizeFontSpacingX;
  std::vector<int> m_listLocalizeFontSpacingY;
  bool m_CameraUsage = false;

  CipherKeys cipherKeys;

  const std::vector<std::string>& listAssetBundleName() const { return m_listAssetBundleName; }
  const std::vector<std::string>& AssetBundleNames() const { return m_AssetBundleNames; }
  void ClearAssetBundleName() { m_AssetBundleNames.clear(); }
  void ClearListAssetBundleName() { m_listAssetBundleName.clear(); }
  void AddAssetBundleName(const std::string& name);
  void AddListAssetBundleName(const std::string& name);

  bool Change(std::string_view text, std::string& error);  // by the members that a text has, as the asset's own file

  int GetVersion() const;  // 123 for "1.2.3"; 0, with a logged error, when it isn't dotted digits
  std::string GetSelSvrTypeAddr() const;
  std::uint16_t GetSelSvrTypePort() const;
  std::string GetPatchServerAddr() const;
  std::string GetPushServerKey() const;

  // Hides a text from the casual reader; the same operation with the same key shows it again.
  static std::string Enciphered(std::string_view text, std::string_view key);
  static std::string Deciphered(std::string_view text, std::string_view key);
};
DESCRIBE(Config::CipherKeys, TestPatchServerAddr, m_PatchServerAddr, PushServerKey, GlobalPushServerKey1,
         GlobalPushServerKey2)
DESCRIBE(Config, m_TestAddr, m_TestPort, m_liveReviewVersion, m_svnrevision, m_version, m_serverversionmain,
         m_serverversionsub, m_dateVersion, m_buildVersionCode, m_ServiceType, m_Network, m_ServerCertificates,
         m_NetworkTest, m_LivePush, m_TestAccountUUID, m_TestDeviceUniqueIdentifier, TestPatchServerAddr,
         m_PatchServerAddr, DisconnectWaitTime, m_ServerSelectType, PushServerKey, GlobalPushServerKey1,
         GlobalPushServerKey2, PushTopicAddr, m_SteamAppID, m_ApplicationID, _Tutorial, m_InitLanguage, m_resLoadType,
         ResLoadPlatformType, m_EditorTableLoadType, RemoteTest, m_listAssetBundleName, m_localAssetBundleName,
         m_AssetBundleNames, m_androidBuildLocation, m_iosBuildLocation, PCBuildLocation, m_macBuildLocation,
         m_androidversionCode, m_androidversionName, m_debugBuild, m_defineDebug, m_defineRelease,
         m_SplitApllicationBinary, m_listLocalizeFont, m_listLocalizeFontSize, m_listLocalizeFontSpacingX,
         m_listLocalizeFontSpacingY, m_CameraUsage, cipherKeys)
