/*
 * Gives tests an account with known belongings and turns each request into a line of text.
 * GameInfo calls one of the three Notes facades, Note writes the call and its record into the
 * global `sent`, and ExpectSent compares that with the expected text. Reply goes the other way: it
 * puts a request in the queue, feeds a record to a receiving method and checks that the two agree
 * on whether the request is over.
 */
#pragma once
#include <gtest/gtest.h>

#include <regex>

#include "engine/base/Text.h"
#include "engine/scene/Engine.h"
#include "engine/services/Preferences.h"
#include "game/data/BadgeData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/records/RecordText.h"
#include "game/state/GameInfo.h"
#include "tests/support/FreshTables.h"

template <>
inline std::string RecordText(const Id16& id) {
  // Two digits are enough to recognise a key: one with 0xab in bytes[3] and zeros elsewhere reads
  // "ab". The specialisation must stand before the first use of RecordText with an Id16.
  return id.Text().substr(0, 2);
}

// Facades that write down what they are asked to send: "ReqGradeUpChar 7".
inline std::string sent;
inline void Note(const char* name) {
  sent = name;
}
template <class T>
void Note(const char* name, const T& argument) {
  sent = std::string(name) + " " + RecordText(argument);
  // What is zero or empty is left out.
  static const std::regex nothing(R"((, )?\w+:(0+(\.0+)?|\[\]|\{\})(?=[,}]))");
  // Removing a field can leave its parent empty, so this repeats until nothing changes. From
  // {a:{b:0}, c:5} comes {a:{}, c:5}, then {, c:5}, which is mended to {c:5}. Zeros in a plain
  // list have no field name and stay, as in [104, 0, 103, 0].
  for (std::string before; before != sent;) {
    before = sent;
    sent = Replaced(std::regex_replace(sent, nothing, ""), "{, ", "{");
  }
}
// Makes one override per entry of a request list. __VA_OPT__ drops the parameter for requests that
// carry no record, and `override` stops the build if a signature differs from the facade's.
#define NOTE_CALL(id, Name, Context, ...)                       \
  void Name(__VA_OPT__(const __VA_ARGS__& argument)) override { \
    Note(#Name __VA_OPT__(, argument));                         \
  }
struct NotesGlobal : PacketGlobalBase {
  GLOBAL_C2S(NOTE_CALL)
};
struct NotesLobby : PacketLobbyBase {
  LOBBY_C2S(NOTE_CALL)
};
struct NotesProduct : PacketProductBase {
  PRODUCT_C2S(NOTE_CALL)
};

// An account in the lobby that owns one or two things of each kind.
class RequestsFixture : public testing::Test {
 protected:
  RequestsFixture() {
    Preferences::EraseAll();
    // The tables are used in place, not copied: rows that a test adds later are seen by the
    // account.
    Tables::SetGame(tables);
    Tables::SetClient(client);
    account.DoInitGame(true);
    NETStatic::DoSetPktGlobal(std::make_shared<NotesGlobal>());
    NETStatic::DoSetPktLobby(std::make_shared<NotesLobby>());
    NETStatic::DoSetPktProduct(std::make_shared<NotesProduct>());
    account.SetConnectValue(true);
    sent.clear();

    user.UUID = 7001;
    // With the tutorial over, tutoVal_ is zero and drops out of the expected texts.
    user.TutorialNum = +eTutorialState::TUTORIAL_STATE_EndTutorial;
    character = Own(account.CharList(), &CharData::CUID, 7);
    weapon = Own(account.WeaponList(), &WeaponData::WeaponUID, 20);
    Own(account.WeaponList(), &WeaponData::WeaponUID, 21);
    gem = Own(account.GemList(), &GemData::GemUID, 30);
    Own(account.GemList(), &GemData::GemUID, 31);
    card = Own(account.CardList(), &CardData::CardUID, 40);
    otherCard = Own(account.CardList(), &CardData::CardUID, 41);
    badge = Own(account.BadgeList(), &BadgeData::BadgeUID, 50);
    otherBadge = Own(account.BadgeList(), &BadgeData::BadgeUID, 51);
    item = Own(account.ItemList(), &ItemData::ItemUID, 60);
    item->Count = 9;
  }
  ~RequestsFixture() override {
    // Members die after this body, so the tables have to be let go here, before they are
    // destroyed.
    UseNoTables();
    Preferences::EraseAll();
  }

  // Owner is deduced apart from T because a pointer to an inherited member names the base class.
  // The returned pointer shares the record with the list, so a test sees what a reply changes.
  template <class T, class Key, class Owner>
  static std::shared_ptr<T> Own(RecordList<T>& list, Key Owner::*key, int value) {
    auto record = std::make_shared<T>();
    (*record).*key = value;
    return list.emplace_back(record);
  }

  struct Request {
    std::function<void()> ask;
    const char* expected;  // as it is sent
  };
  void ExpectSent(const std::vector<Request>& requests) {
    for (const Request& one : requests) {
      sent.clear();
      one.ask();
      EXPECT_EQ(sent, one.expected);
      EXPECT_TRUE(account.IsProtocolData());
      sent.clear();
      one.ask();  // not while another request waits
      EXPECT_EQ(sent, "");
      account.ClearProtocolData();
    }
  }

  // Some request waits; then the reply comes. Says whether the request ended and its screen was called.
  template <class Receive, class... Records>
  bool Reply(Receive receive, const Records&... records) {
    int called = 0;
    // An untaken reply leaves its request in the queue. Clearing first makes sure that the one
    // added next is the head.
    account.ClearProtocolData();
    // Any request would do here. It also overwrites `sent`, so a test has to read that before it
    // calls Reply.
    account.Send_ReqAddItemSlot([&](int result, const PktMsgType*) { called += result == 0; });
    bool taken = (account.*receive)(records...);
    EXPECT_EQ(taken, called == 1);
    EXPECT_EQ(taken, !account.IsProtocolData());
    return taken;
  }

  std::int64_t Gold() const { return user.Goods[+eGOODSTYPE::GOLD]; }

  Engine engine;
  GameTable tables;
  GameClientTable client;
  GameInfo& account = GameInfo::Instance();
  // Refers into the account, so it must be declared after it.
  UserData& user = account.UserData();
  std::shared_ptr<CharData> character;
  std::shared_ptr<WeaponData> weapon;
  std::shared_ptr<GemData> gem;
  std::shared_ptr<CardData> card, otherCard;
  std::shared_ptr<BadgeData> badge, otherBadge;
  std::shared_ptr<ItemData> item;
};
