// Unpacks compressed answers, patches and texts.
#include "core/testing/Fuzz.h"
#include "core/text/Base64.h"
#include "net/patches/CompressorStreamFactory.h"
#include "net/transport/NetworkUtils.h"

using namespace lumaro::net;

void Prepare(core::FuzzSeeds& seeds) {
  const core::Bytes bytes(100, 'a');
  for (const char* format : {CompressorStreamFactory::GZIP, CompressorStreamFactory::BZIP2})
    seeds.Add(CompressorStreamFactory::Compress(format, bytes));
  seeds.Add(NetworkUtils::Compress(std::string_view("a text, a text, a text")));
}

void Try(core::FuzzInput input) {
  core::TextFromBase64(core::TextOf(input));
  try {
    CompressorStreamFactory::Decompress(input, NetworkUtils::kLargestUnpacked);
  } catch (const core::Error&) {
    NetworkUtils::Decompress(core::TextOf(input));
  }
}
