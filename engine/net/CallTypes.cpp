/*
 * Holds the shared send contexts, each built at its first use and constant afterwards.
 */
#include "engine/net/CallTypes.h"

const SendContext& SendContext::Reliable() {
  static const SendContext context;
  return context;
}

const SendContext& SendContext::Secure() {
  static const SendContext context{true, CallEncryption::Strong, CallCompression::None};
  return context;
}
