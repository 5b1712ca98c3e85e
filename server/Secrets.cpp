/*
 * Makes random identifiers and SHA-256 hashes, both written as lowercase hexadecimal text with two
 * digits for each byte.
 */
#include "Secrets.h"

#include <openssl/rand.h>
#include <openssl/sha.h>

#include "core/storage/Files.h"

namespace lumaro::server {

static std::string Hex(const Bytes& bytes) {
  constexpr std::string_view kDigits = "0123456789abcdef";
  std::string text;
  // The high half comes first: 0xAF becomes "af".
  for (std::uint8_t byte : bytes) text += {kDigits[byte >> 4], kDigits[byte & 15]};
  return text;
}

std::string RandomText(int bytes) {
  Bytes drawn(bytes);
  // Only 1 means success; with any other result the buffer must not be used.
  if (RAND_bytes(drawn.data(), bytes) != 1) throw Error("The system gives no random numbers");
  return Hex(drawn);
}

std::string Fingerprint(std::string_view secret) {
  Bytes digest(SHA256_DIGEST_LENGTH);
  SHA256(reinterpret_cast<const unsigned char*>(secret.data()), secret.size(), digest.data());
  return Hex(digest);
}

}  // namespace lumaro::server
