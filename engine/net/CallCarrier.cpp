/*
 * Picks the network that new connections come from: the one set by Use, else the machine's.
 */
#include "engine/net/CallCarrier.h"

#include "engine/net/SecureNetwork.h"

static CallNetwork* chosen = nullptr;

CallNetwork& CallNetwork::Current() {
  return chosen ? *chosen : SecureNetwork::Machine();
}

void CallNetwork::Use(CallNetwork* network) {
  chosen = network;
}
