/*
 * Pins down the bytes that records have on the wire and how reading treats broken ones. Written
 * and ReadFrom turn a value into bytes and back. The earlier tests check small cases worked out by
 * hand, while the two at the end go through the whole table of WireRecords: Fill builds a message
 * from a record's layout, the record reads it, and writing it back must give the same bytes.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <stdexcept>

#include "game/net/records/CommonRecords.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/RC_MarshalerEx.h"
#include "game/net/records/WireRecords.h"

using Bytes = std::vector<std::uint8_t>;

template <class T>
static Bytes Written(const T& value) {
  CallMessage message;
  RC_MarshalerEx::Write(message, value);
  return message.bytes();
}

template <class T>
static T ReadFrom(const Bytes& bytes) {
  CallMessage message(bytes);
  T value{};
  EXPECT_TRUE(RC_MarshalerEx::Read(message, value));
  EXPECT_EQ(message.left(), 0u);
  return value;
}

TEST(Wire, TextsCarryTheirLengthInBytes) {
  EXPECT_EQ(Written(std::string("abc")), (Bytes{6, 'a', 0, 'b', 0, 'c', 0}));
  EXPECT_EQ(Written(std::string()), Bytes{0});
  // A byte carries seven bits, and 0x80 means that more follow. 32 characters are 64 bytes, 0x40,
  // giving 0xC0 and then a 0, since 0x40 in the last byte marks a negative number. 100 characters
  // are 200 bytes: 0xC8 holds the low 72, and the 1 adds 128.
  struct {
    std::size_t units;
    Bytes start;
  } cases[] = {{32, {0xC0, 0}}, {50, {0xE4, 0}}, {64, {0x80, 1}}, {100, {0xC8, 1}}};
  for (auto& [units, start] : cases) {
    Bytes bytes = Written(std::string(units, 'x'));
    EXPECT_EQ(Bytes(bytes.begin(), bytes.begin() + 2), start) << units;
    EXPECT_EQ(ReadFrom<std::string>(bytes), std::string(units, 'x'));
  }
  EXPECT_EQ(ReadFrom<std::string>(Written(std::string("é日🎮"))), "é日🎮");
}

TEST(Wire, ScalarsKeepTheirSign) {
  // Several values lie at the edges where another byte is needed: 63 fits into one byte, 64 needs
  // two, and 8192 needs three.
  for (std::int64_t value : {0L, 1L, -1L, 63L, 64L, -64L, -65L, 8191L, 8192L, INT64_MAX, INT64_MIN}) {
    CallMessage message;
    message.WriteScalar(value);
    std::int64_t back = 7;
    EXPECT_TRUE(message.ReadScalar(back));
    EXPECT_EQ(back, value);
    EXPECT_EQ(message.left(), 0u);
  }
  CallMessage endless(Bytes(11, 0x80));
  std::int64_t value;
  EXPECT_FALSE(endless.ReadScalar(value));
}

TEST(Wire, ImpossibleTextLengthsRaiseAnError) {
  std::string text;
  // A bad text length throws, where an endless scalar or a cut list just makes the read return
  // false; callers have to expect both.
  CallMessage negative(Bytes{0x41});
  EXPECT_THROW(negative.Read(text), std::length_error);
  CallMessage huge;
  huge.WriteScalar(CallMessage::kLongestText + 2);
  EXPECT_THROW(huge.Read(text), std::length_error);
  EXPECT_THROW(Written(std::string(CallMessage::kLongestText + 1, 'x')), std::length_error);
}

TEST(Wire, ValuesHaveTheirFixedBytes) {
  EXPECT_TRUE(ReadFrom<bool>({2}));
  EXPECT_EQ(Written(eGOODSTYPE::NONE), Bytes{0xFF});
  EXPECT_EQ(+ReadFrom<eGOODSTYPE>({0xFF}), 255);
  EXPECT_EQ(Written(eREWARDTYPE::BUFF), Bytes{0x11});
  EXPECT_EQ(Written(eVQNErrNum::SVR_USER_RELOGIN_ERR_NOT_FIND_INFO), (Bytes{0xE2, 0xAD, 1, 0, 0, 0, 0, 0}));
  // The first three groups are stored with their lowest byte first, the last two in the order of
  // the text.
  EXPECT_EQ(Written(Id16::Parse("00112233-4455-6677-8899-aabbccddeeff")),
            (Bytes{0x33, 0x22, 0x11, 0, 0x55, 0x44, 0x77, 0x66, 0x88, 0x99, 0xAA, 0xBB, 0xCC, 0xDD, 0xEE, 0xFF}));
  EXPECT_EQ(Id16::Parse("00112233-4455-6677-8899-aabbccddeeff").Text(), "00112233-4455-6677-8899-aabbccddeeff");
  EXPECT_EQ(Written(PktInfoGoodsAll()).size(), 80u);
  EXPECT_EQ(Written(PktInfoEventReward::Piece()).size(), 29u);
  EXPECT_EQ(Written(PktInfoProductPack()).back(), 0xFF);
  EXPECT_EQ(Written(PktInfoStream()), (Bytes{0, 0}));
}

// The tutorial's value goes before its flags, each in its full width.
TEST(Wire, TheAccountsNumbersFollowEachOther) {
  PktInfoUser user;
  user.hardCash_ = 0x11;
  user.tutoValue_ = 7;
  user.tutoFlag_ = 1;
  user.roomSlotNum_ = 0x22;
  Bytes bytes = Written(user), expected = {0x11, 0, 0, 0, 0, 0, 0, 0, 7, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0x22};
  EXPECT_NE(std::search(bytes.begin(), bytes.end(), expected.begin(), expected.end()), bytes.end());
}

TEST(Wire, ErrorNumbersKeepTheirNames) {
  EXPECT_EQ(Members<eVQNErrNum>().size(), 531u);
  EXPECT_EQ(NameOf(static_cast<eVQNErrNum>(111205)), "SVR_BOOK_WPN_ERR_NOT_EXIST_INST");
  EXPECT_EQ(NameOf(static_cast<eVQNErrNum>(200000)), "COM_ERR_NOT_WORK_REALIZE_EMBODY");
  EXPECT_EQ(NameOf(static_cast<eVQNErrNum>(1)), "SVR_DB_ERR_SQL_TRY_CATCH");
}

TEST(Wire, ABrokenListKeepsItsWholeItems) {
  PktInfoGoods goods;
  goods.infos_.resize(3);
  goods.infos_[1].value_ = 7;
  Bytes bytes = Written(goods);
  // Takes away the end of the third item. The read fails but leaves the two whole items in the
  // list.
  bytes.pop_back();
  CallMessage message(bytes);
  EXPECT_FALSE(RC_MarshalerEx::Read(message, goods));
  ASSERT_EQ(goods.infos_.size(), 2u);
  EXPECT_EQ(goods.infos_[1].value_, 7u);
}

TEST(Wire, FlagsAreSingleBits) {
  std::uint64_t value = 0;
  PktMsgType::DoOnBitIdx_Func(value, 40);
  EXPECT_EQ(value, std::uint64_t{1} << 40);
  // 40 is 8 more than 32: a shift that wrapped at 32 bits would have set bit 8.
  EXPECT_FALSE(PktMsgType::IsOnBitIdx_Func(value, 8));
  PktMsgType::DoOffBitIdx_Func(value, 40);
  EXPECT_EQ(value, 0u);

  PktInfoCardBook::Piece piece;
  // Flags run from 0 to 31 here. 32 must not wrap round to flag 0, nor 63 to flag 31.
  piece.DoOnFlag(32);
  EXPECT_EQ(piece.stateFlag_, 0u);
  piece.DoOnFlag(31);
  EXPECT_TRUE(piece.IsOnFlag(31));
  EXPECT_FALSE(piece.IsOnFlag(63));
}

TEST(Wire, TimesAreDecimalDigits) {
  PktInfoTime time;
  EXPECT_EQ(time.GetTime(), DateTime());
  // The digits read 2021-03-04 05:06:07.089. With 13 as the month, below, the result is a default
  // DateTime and not an error.
  time.time_ = 20210304050607089;
  EXPECT_EQ(time.GetTime(), DateTime::Of(2021, 3, 4, 5, 6, 7, 89));
  time.time_ = 20211304050607089;
  EXPECT_EQ(time.GetTime(), DateTime());
}

TEST(Wire, AWeaponIsNewWhenItsBookEntryCameAlong) {
  PktInfoProductPack pack;
  pack.weaponBooks_.infos_.resize(1);
  pack.weaponBooks_.infos_[0].tableID_ = 12;
  PktInfoProductPack::Lottery lottery;
  lottery.idx_ = 12;
  lottery.tp_ = eREWARDTYPE::WEAPON;
  EXPECT_TRUE(pack.IsNew(lottery));
  lottery.tp_ = eREWARDTYPE::GEM;
  EXPECT_FALSE(pack.IsNew(lottery));
}

// A message for a record of this layout, in which each value differs from its neighbours and each list has two items.
static void Fill(std::string_view layout, CallMessage& message, std::uint8_t& seed) {
  // The layout's signs: b is a bool, s a text, a digit a value of that many bytes, and brackets
  // enclose a list's item. The seed goes up with each byte, bool or text written, which makes
  // neighbours differ.
  for (std::size_t i = 0; i < layout.size(); ++i) {
    char kind = layout[i];
    if (kind == 'b') {
      // Written as a real bool, because another byte, such as 2, would be read as true and not
      // come back as it was.
      message.Write(++seed % 2 == 0);
    } else if (kind == 's') {
      message.Write("text " + std::to_string(++seed));
    } else if (kind == '[') {
      std::size_t end = i + 1;
      // Finds the matching bracket; end stops one past it. In [4[2]]8 that is 6, so the item is
      // the four characters 4[2], and i moves to 5 for the loop to go on with the 8.
      for (int depth = 1; depth > 0; ++end) depth += layout[end] == '[' ? 1 : layout[end] == ']' ? -1 : 0;
      message.Write(std::uint16_t{2});
      for (int item = 0; item < 2; ++item) Fill(layout.substr(i + 1, end - i - 2), message, seed);
      i = end - 1;
    } else {
      for (int byte = 0; byte < kind - '0'; ++byte) message.Write(++seed);
    }
  }
}

static Bytes WrittenBack(const WireRecord& record, const PktMsgType& value) {
  CallMessage message;
  record.write(message, value);
  return message.bytes();
}

TEST(Wire, EveryRecordComesBackAsItWasWritten) {
  EXPECT_EQ(WireRecords().size(), 313u);
  for (auto& [name, record] : WireRecords()) {
    CallMessage message;
    std::uint8_t seed = 0;
    Fill(record.layout(), message, seed);
    std::unique_ptr<PktMsgType> value = record.make();
    EXPECT_TRUE(record.read(message, *value)) << name;
    EXPECT_EQ(message.left(), 0u) << name;
    EXPECT_EQ(WrittenBack(record, *value), message.bytes()) << name;
  }
}

// Only what ends where lists begin may pass as whole: the lists are then empty.
TEST(Wire, ACutRecordIsRefused) {
  for (auto& [name, record] : WireRecords()) {
    CallMessage whole;
    std::uint8_t seed = 0;
    Fill(record.layout(), whole, seed);
    // Limits the cuts to about two thousand per record: 500 bytes are cut at every place, 5,000 at
    // every third.
    std::size_t step = whole.bytes().size() / 2'000 + 1;
    for (std::size_t size = 0; size < whole.bytes().size(); size += step) {
      CallMessage cut(Bytes(whole.bytes().begin(), whole.bytes().begin() + static_cast<std::ptrdiff_t>(size)));
      std::unique_ptr<PktMsgType> value = record.make();
      if (!record.read(cut, *value)) continue;
      ASSERT_EQ(cut.left(), 0u) << name << " cut at " << size;
      Bytes back = WrittenBack(record, *value);
      EXPECT_THAT(Bytes(back.begin() + static_cast<std::ptrdiff_t>(size), back.end()), testing::Each(0))
          << name << " cut at " << size;
    }
  }
}
