/*
 * Fills the configuration from a text and answers what takes more than reading a field: the
 * version as a number, the chosen login server, the patch address and the push key. Loading the
 * asset and Change share one reader, ReadDescribed. The patch addresses and push keys are stored
 * enciphered, so their getters pass them through Deciphered with the entry of cipherKeys that
 * bears the field's name.
 */
#include "game/app/Config.h"

#include <algorithm>

#include "engine/assets/AssetKind.h"
#include "engine/assets/DataFiles.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/FieldReader.h"
#include "engine/ui/Font.h"

static bool Load(Config& config, AssetFile& file, std::string& error) {
  return ReadDescribed(config, file.content, error);
}
REGISTER_ASSET_KIND(Config, Load)

bool Config::Change(std::string_view text, std::string& error) {
  return ReadDescribed(*this, text, error);
}

// Compared as given and kept in lower case, as packages are named.
static void AddName(std::vector<std::string>& names, const std::string& name) {
  if (std::find(names.begin(), names.end(), name) == names.end()) names.push_back(LowerCase(name));
}
void Config::AddAssetBundleName(const std::string& name) {
  AddName(m_AssetBundleNames, name);
}
void Config::AddListAssetBundleName(const std::string& name) {
  AddName(m_listAssetBundleName, name);
}

int Config::GetVersion() const {
  int version = 0;
  // The dots drop out and the rest is read as one number, so "1.2.10" gives 1210.
  if (!ToNumber(Replaced(m_version, ".", ""), version))
    LogError("the client version is no dotted number: " + m_version);
  return version;
}

std::string Config::GetSelSvrTypeAddr() const {
  // A negative value becomes huge as size_t, so one comparison covers both ends; _MAX_ falls past
  // the five entries and gives an empty address.
  auto index = static_cast<std::size_t>(+m_ServerSelectType);
  return index < m_TestAddr.size() ? m_TestAddr[index] : std::string();
}
std::uint16_t Config::GetSelSvrTypePort() const {
  auto index = static_cast<std::size_t>(+m_ServerSelectType);
  return index < m_TestPort.size() ? m_TestPort[index] : std::uint16_t{0};
}

std::string Config::GetPatchServerAddr() const {
  std::string address = AppMgr::Instance().IsLive ? Deciphered(m_PatchServerAddr, cipherKeys.m_PatchServerAddr)
                                                  : Deciphered(TestPatchServerAddr, cipherKeys.TestPatchServerAddr);
  // The placeholder stands in the clear text, so it can be replaced only after deciphering.
  return Replaced(std::move(address), "{packages}", PackageFolder());
}

std::string Config::GetPushServerKey() const {
  if (m_ServiceType == eServiceType::Japan) return Deciphered(PushServerKey, cipherKeys.PushServerKey);
  return Deciphered(GlobalPushServerKey1, cipherKeys.GlobalPushServerKey1) +
         Deciphered(GlobalPushServerKey2, cipherKeys.GlobalPushServerKey2);
}

// Without a key a text stands as it is.
static std::string Mixed(std::string text, std::string_view key) {
  // The key repeats: with 3 characters, text[4] meets key[1]. Testing for an empty key also keeps
  // the remainder from dividing by zero.
  for (std::size_t i = 0; i < text.size() && !key.empty(); ++i)
    text[i] = static_cast<char>(text[i] ^ key[i % key.size()]);
  return text;
}

std::string Config::Enciphered(std::string_view text, std::string_view key) {
  std::string mixed = Mixed(std::string(text), key);
  // XOR can yield bytes that are no text, hence Base64. Deciphered undoes the two steps in the
  // opposite order.
  return key.empty() ? mixed : ToBase64({mixed.begin(), mixed.end()});
}

std::string Config::Deciphered(std::string_view text, std::string_view key) {
  std::vector<unsigned char> bytes;
  if (key.empty()) return std::string(text);
  if (!FromBase64(text, bytes)) {
    LogErrorOnce("an enciphered setting of the configuration can't be read");
    return {};
  }
  return Mixed({bytes.begin(), bytes.end()}, key);
}
