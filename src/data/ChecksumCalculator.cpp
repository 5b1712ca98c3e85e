#include "data/ChecksumCalculator.h"

#include <openssl/evp.h>

namespace kestrun {

std::string ChecksumCalculator::Calc(std::span<const std::uint8_t> dataBytes) {
  std::uint8_t digest[EVP_MAX_MD_SIZE];
  unsigned int length = 0;
  if (!EVP_Digest(dataBytes.data(), dataBytes.size(), digest, &length, EVP_md5(), nullptr))
    throw Error("MD5 is not available");
  std::string text;
  for (unsigned int at = 0; at < length; ++at) {
    text += "0123456789abcdef"[digest[at] >> 4];
    text += "0123456789abcdef"[digest[at] & 15];
  }
  return text;
}

}  // namespace kestrun
