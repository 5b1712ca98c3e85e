/*
 * Lists the files below bundles and images once, at construction, and answers requests from that
 * list. Answer reads the whole file into memory and leaves the sending, in two halves, to a
 * content provider. Only bundles follow bundleDelivery.
 */
#include "ServedFiles.h"

#include <httplib.h>

#include "core/storage/Files.h"

namespace lumaro::server {

ServedFiles::ServedFiles(const std::filesystem::path& folder) {
  for (const char* kind : {"bundles", "images"})
    for (const auto& each : std::filesystem::recursive_directory_iterator(folder / kind))
      if (each.is_regular_file()) files[each.path().lexically_relative(folder)] = each.path();
}

void ServedFiles::Answer(const std::string& name, httplib::Response& response) const {
  // The name must equal a key such as "images/a.png"; it is never used as a path itself.
  const auto found = files.find(name);
  std::optional<Bytes> bytes = found == files.end() ? std::nullopt : ReadFile(found->second);
  const Delivery delivery = name.starts_with("bundles/") ? bundleDelivery.load() : Delivery::Whole;
  if (!bytes || bytes->empty() || delivery == Delivery::Refuse) {
    // Without bytes the answer is 404; an empty or refused file gives 503.
    response.status = bytes ? 503 : 404;
    return;
  }
  if (delivery == Delivery::Damaged) bytes->back() ^= 1;

  const std::string body(bytes->begin(), bytes->end());
  // The lambda holds its own copy of the body, because it runs after Answer has returned.
  auto send = [this, body, delivery](std::size_t offset, std::size_t length, httplib::DataSink& sink) {
    const std::size_t half = length / 2;
    if (!sink.write(body.data() + offset, half) || delivery == Delivery::CutOff) return false;
    // The mode was fixed when the request came, but bundleDelivery is read again every 5 ms, so
    // changing it releases the waiting download. A closed connection ends the wait too.
    while (delivery == Delivery::Stall && bundleDelivery == Delivery::Stall && sink.is_writable())
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
    return sink.write(body.data() + offset + half, length - half);
  };
  response.set_content_provider(body.size(), "application/octet-stream", send);
}

}  // namespace lumaro::server
