#include "engine/net/WebLine.h"

#include <curl/curl.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>

#include "engine/assets/DataFiles.h"
#include "engine/assets/PictureFiles.h"

REGISTER_ENGINE_PART(WebLine, Web)

struct WebLine::Transfer {
  std::unique_ptr<WebJob> job;
  CURL* curl = curl_easy_init();
  curl_slist* headers = nullptr;
  std::FILE* part = nullptr;
  char message[CURL_ERROR_SIZE] = {};

  // The handle goes first, as it still points to the headers. part is open here only if End never
  // closed it.
  ~Transfer() {
    curl_easy_cleanup(curl);
    curl_slist_free_all(headers);
    if (part) std::fclose(part);
  }
};

WebLine::~WebLine() {
  if (!thread_.joinable()) return;
  ends_ = true;
  // Cuts short the poll in Run, which could otherwise hold up the join for a second. multi_ may go
  // only after the join, since the thread uses it to the end.
  curl_multi_wakeup(multi_);
  thread_.join();
  curl_multi_cleanup(multi_);
}

std::shared_ptr<WebRequest> WebLine::Start(std::unique_ptr<WebJob> job) {
  auto request = std::make_shared<WebRequest>();
  request->transfer_ = job->transfer;
  // The third job started, if it writes to a.zip, gets a.zip.part3.
  job->part = job->file + ".part" + std::to_string(++started_);  // an earlier one may still be on its way out
  job->request = request;
  if (job->address.starts_with("file://")) {
    local_.push_back(std::move(job));
    return request;
  }
  if (!thread_.joinable()) {
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_ALL);
    (void)ready;
    // Set before the thread starts, because Run reads it without a lock.
    multi_ = curl_multi_init();
    thread_ = std::thread([this] { Run(); });
  }
  {
    std::lock_guard guard(lock_);
    coming_.push_back(std::move(job));
  }
  // A wakeup that comes while the thread isn't polling makes its next poll return at once, so the
  // new job isn't left waiting.
  curl_multi_wakeup(multi_);
  return request;
}

void WebLine::ReadInput() {
  // The list is emptied before the loop: whenDone may start another local job, which then waits
  // for the next call and doesn't disturb this loop.
  for (auto& job : std::exchange(local_, {})) {
    ReadLocal(*job);
    Finish(*job);
    Deliver(*job);
  }
  Jobs finished;
  {
    // Held for the swap only. whenDone may call Start, which takes the same lock and would block
    // forever if it were still held.
    std::lock_guard guard(lock_);
    finished.swap(finished_);
  }
  for (auto& job : finished) Deliver(*job);
}

void WebLine::Deliver(WebJob& job) {
  // Keeps the request alive through whenDone, even if the callback lets go of the last other
  // pointer. All results are in place before that call.
  std::shared_ptr<WebRequest> request = job.request.lock();
  if (!request || job.transfer->disposed) return;
  request->content_ = std::move(job.content);
  request->error_ = std::move(job.error);
  request->unwritten_ = job.unwritten;
  request->picture_ = std::move(job.decoded);
  request->done_ = true;
  if (job.whenDone) job.whenDone();
}

void WebLine::ReadLocal(WebJob& job) {
  if (job.transfer->disposed) return;
  const std::string path = Web::LocalFile(job.address);
  std::error_code error;
  bool read = false;
  if (job.file.empty()) {
    read = ReadFileAt(path, job.content);
  } else {
    read = std::filesystem::copy_file(path, job.part, error);
    if (read) std::filesystem::rename(job.part, job.file, error);
    read = read && !error;
    // If the source exists, the failure is put down to the target, as with a download that can't
    // be written.
    job.unwritten = !read && std::filesystem::exists(path);
    if (!read) std::filesystem::remove(job.part, error);
  }
  if (!read) job.error = "the file " + path + " can't be read";
}

// Runs in the line's thread for server jobs, so decoding doesn't hold up a frame, and within
// ReadInput for local ones. Progress becomes 1 after a failure too.
void WebLine::Finish(WebJob& job) {
  job.transfer->progress = 1;
  if (job.picture && job.error.empty()) DecodePicture(job.content, job.decoded, job.error);
}

// From here on, all runs in the line's thread.

void WebLine::Run() {
  while (!ends_) {
    Jobs coming;
    {
      std::lock_guard guard(lock_);
      coming.swap(coming_);
    }
    for (auto& job : coming) Begin(std::move(job));
    int active = 0, left = 0;
    curl_multi_perform(multi_, &active);
    while (CURLMsg* message = curl_multi_info_read(multi_, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      auto ended = std::find_if(running_.begin(), running_.end(),
                                [&](auto& transfer) { return transfer->curl == message->easy_handle; });
      // The result is passed by value, as message is no longer valid once End has removed the
      // handle. The transfer is erased only after that.
      End(**ended, message->data.result);
      running_.erase(ended);
    }
    curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
  }
  // Transfers cut off by the end still pass through End, which takes their handles out of multi_
  // before the destructor cleans it up, and removes their part files.
  for (auto& transfer : running_) End(*transfer, CURLE_ABORTED_BY_CALLBACK);
  running_.clear();
}

static std::size_t TakeBytes(char* bytes, std::size_t, std::size_t count, void* job) {
  static_cast<WebJob*>(job)->content.append(bytes, count);
  return count;
}

void WebLine::Begin(std::unique_ptr<WebJob> started) {
  // Each transfer has its own allocation, so curl's pointers to its message and job stay good
  // while running_ grows and shrinks.
  Transfer& transfer = *running_.emplace_back(std::make_unique<Transfer>());
  transfer.job = std::move(started);
  WebJob& job = *transfer.job;
  CURL* curl = transfer.curl;
  // Only the last part of an address is ever made of names that people write.
  std::string address;
  for (char letter : job.address) address += letter == ' ' ? std::string("%20") : std::string(1, letter);
  curl_easy_setopt(curl, CURLOPT_URL, address.c_str());
  curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(curl, CURLOPT_FAILONERROR, 1L);
  curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, transfer.message);
  if (job.post) {
    curl_easy_setopt(curl, CURLOPT_POST, 1L);
    // curl doesn't copy the body; it stays in the job, which End gives away only after removing
    // the handle.
    curl_easy_setopt(curl, CURLOPT_POSTFIELDS, job.body.c_str());
    curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE, static_cast<long>(job.body.size()));
  }
  for (const auto& [name, value] : job.headers)
    transfer.headers = curl_slist_append(transfer.headers, (name + ": " + value).c_str());
  curl_easy_setopt(curl, CURLOPT_HTTPHEADER, transfer.headers);

  if (job.file.empty()) {
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &TakeBytes);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &job);
  } else {
    transfer.part = std::fopen(job.part.c_str(), "wb");
    if (!transfer.part) {
      // The handle isn't in multi_ yet, so Run would never hear of this transfer. End reports it
      // here as unwritten, and it is still the last in running_.
      End(transfer, CURLE_WRITE_ERROR);
      running_.pop_back();
      return;
    }
    // With no write function set, curl writes to this FILE itself.
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, transfer.part);
  }
  curl_xferinfo_callback progress = [](void* known, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) -> int {
    auto& shared = *static_cast<WebTransfer*>(known);
    // The total is 0 while the size is unknown, and progress then stays as it was; 50 of 200 bytes
    // give 0.25.
    if (total > 0) shared.progress = static_cast<float>(now) / static_cast<float>(total);
    // Anything but 0 makes curl abort the transfer; this is how Dispose reaches one that is
    // running.
    return shared.disposed;
  };
  curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, progress);
  curl_easy_setopt(curl, CURLOPT_XFERINFODATA, job.transfer.get());
  curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
  curl_multi_add_handle(multi_, curl);
}

void WebLine::End(Transfer& transfer, int result) {
  WebJob& job = *transfer.job;
  curl_multi_remove_handle(multi_, transfer.curl);
  auto code = static_cast<CURLcode>(result);
  job.unwritten = code == CURLE_WRITE_ERROR;
  if (code != CURLE_OK) job.error = transfer.message[0] ? transfer.message : curl_easy_strerror(code);
  if (transfer.part) {
    std::error_code error;
    // Closing flushes the last bytes, so a full disk may show only here. The exchange keeps the
    // destructor from closing the file again.
    if (std::fclose(std::exchange(transfer.part, nullptr)) != 0 && job.error.empty())
      job.error = job.file + " can't be written";
    if (job.error.empty()) std::filesystem::rename(job.part, job.file, error);
    if (error) job.error = error.message();
    job.unwritten |= code == CURLE_OK && !job.error.empty();
    std::filesystem::remove(job.part, error);
  }
  if (!job.error.empty()) job.content.clear();
  // Done before the lock is taken, so that ReadInput needn't wait for a picture to be decoded.
  Finish(job);
  std::lock_guard guard(lock_);
  finished_.push_back(std::move(transfer.job));
}
