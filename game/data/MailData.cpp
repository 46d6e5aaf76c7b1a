/*
 * Fills a mail from the server's record and lists, in one place, the keys under which its fields
 * are saved and loaded.
 */
#include "game/data/MailData.h"

#include "game/data/StoredKeys.h"

void MailData::SetPktData(const PktInfoMail::Piece& pkt) {
  MailUID = pkt.mailUID_;
  MailType = static_cast<eMailType>(pkt.typeID_);
  // A mail without a value gets "0", so that this text isn't empty after a reply.
  MailTypeValue = pkt.typeValue_.empty() ? "0" : pkt.typeValue_;
  RemainTime = pkt.endTime_.GetTime();
  ProductIndex = pkt.productInfo_.index_;
  ProductType = +pkt.productInfo_.type_;
  ProductValue = pkt.productInfo_.value_;
}

void MailData::Stored(StoredKeys& key) {
  key("MailUID_", MailUID);
  key("ProductType_", ProductType);
  key("ProductIndex_", ProductIndex);
  key("ProductValue_", ProductValue);
  key("RemainTime_", RemainTime);
  key("MailType_", MailType);
  key("MailTypeValue_", MailTypeValue);
}

SAVE_AND_LOAD(MailData)
