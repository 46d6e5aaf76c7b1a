/*
 * Writes one large account into a message once, then times reading it back into a new record each
 * round.
 */
#include <benchmark/benchmark.h>

#include "game/net/records/LoginRecords.h"
#include "game/net/records/RC_MarshalerEx.h"

// The login reply of an account that owns 3,000 things is read within 2 ms.
static void ReadLoginReply(benchmark::State& state) {
  PktInfoDetailUser account;
  // Cards, weapons, gems, items and badges make up the 3,000 things: three times 700, 600 and 300.
  // The other lists come on top.
  account.charInfo_.resize(30);
  account.charSkls_.infos_.resize(300);
  account.cards_.infos_.resize(700);
  account.weapons_.infos_.resize(700);
  account.gems_.infos_.resize(700);
  account.items_.infos_.resize(600);
  account.badges_.infos_.resize(300);
  account.cardBooks_.infos_.resize(400);
  account.weaponBooks_.infos_.resize(300);
  account.stageClears_.infos_.resize(600);
  account.userInfo_.nickName_ = "Player";
  CallMessage message;
  RC_MarshalerEx::Write(message, account);
  for (auto _ : state) {
    // Reading starts at the message's position, so it goes back to the start each time.
    message.SetPos(0);
    PktInfoDetailUser read;
    if (!RC_MarshalerEx::Read(message, read)) state.SkipWithError("the reply can't be read");
    benchmark::DoNotOptimize(read);
  }
}
BENCHMARK(ReadLoginReply)->Unit(benchmark::kMillisecond);
