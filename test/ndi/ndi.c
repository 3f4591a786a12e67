/*
 * Stands in for the library that carries pictures over the network: it has the functions that the program calls, and carries pictures from
 * one process of this computer to another. Each source is a file beside the library. What the real one would answer with a crash or a torn
 * picture, this one answers by ending the process.
 */
#define _GNU_SOURCE
#include <dirent.h>
#include <dlfcn.h>
#include <errno.h>
#include <fcntl.h>
#include <limits.h>
#include <signal.h>
#include <stdbool.h>
#include <stdint.h>
#include <stdio.h>
#include <stdlib.h>
#include <string.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <time.h>
#include <unistd.h>

#define MOST_BYTES (4096 * 2304 * 4)
#define MOST_RECEIVERS 16
#define MOST_SOURCES 64
#define FOLDER (PATH_MAX - 300)

enum { NOTHING = 0, VIDEO = 1, NO_PICTURE = 100 };

typedef struct {
  const char *p_ndi_name;
  const char *p_url_address;
} NDIlib_source_t;

typedef struct {
  int xres, yres;
  uint32_t FourCC;
  int frame_rate_N, frame_rate_D;
  float picture_aspect_ratio;
  int frame_format_type;
  int64_t timecode;
  uint8_t *p_data;
  int line_stride_in_bytes;
  const char *p_metadata;
  int64_t timestamp;
} NDIlib_video_frame_v2_t;

typedef struct {
  const char *p_ndi_name, *p_groups;
  bool clock_video, clock_audio;
} NDIlib_send_create_t;

typedef struct {
  bool show_local_sources;
  const char *p_groups, *p_extra_ips;
} NDIlib_find_create_t;

typedef struct {
  NDIlib_source_t source_to_connect_to;
  int color_format, bandwidth;
  bool allow_video_fields;
  const char *p_ndi_recv_name;
} NDIlib_recv_create_v3_t;

/* The file of a source: whoever reads or writes it has it locked. */
typedef struct {
  char name[256];
  pid_t sender;
  pid_t receivers[MOST_RECEIVERS];
  /* Of the newest frame; 0 before the first. */
  uint32_t number;
  NDIlib_video_frame_v2_t frame;
  uint8_t data[MOST_BYTES];
} Source;

typedef struct {
  int fd;
  Source *source;
} Joined;

typedef struct {
  Joined joined;
  char path[PATH_MAX];
  /* The program's own memory, which the library goes on reading until the next call. */
  const uint8_t *reading;
  size_t bytes;
} Sender;

typedef struct {
  NDIlib_source_t sources[MOST_SOURCES];
  char names[MOST_SOURCES][256];
  uint32_t count;
} Finder;

typedef struct {
  char name[256];
  Joined joined;
  int place;
  uint32_t number;
  /* Handed out and not given back yet. */
  uint8_t *lent;
} Receiver;

static int open_instances = 0;

static void fail(const char *why) {
  fprintf(stderr, "NDI stand-in: %s\n", why);
  abort();
}

static bool is_alive(pid_t process) { return process > 0 && (kill(process, 0) == 0 || errno == EPERM); }

static void wait_a_moment(void) { nanosleep(&(struct timespec){.tv_nsec = 1000000}, NULL); }

static void folder_of_library(char *folder) {
  Dl_info info;
  dladdr((void *)folder_of_library, &info);
  snprintf(folder, FOLDER, "%s", info.dli_fname);
  *strrchr(folder, '/') = '\0';
}

static Joined join_file(const char *path, int flags) {
  Joined joined = {.fd = open(path, O_RDWR | O_CLOEXEC | flags, 0600)};
  if (joined.fd < 0) return joined;
  if ((flags & O_CREAT) && ftruncate(joined.fd, sizeof(Source)) != 0) fail("no room for a source");
  joined.source = mmap(NULL, sizeof(Source), PROT_READ | PROT_WRITE, MAP_SHARED, joined.fd, 0);
  if (joined.source == MAP_FAILED) fail("a source cannot be read");
  return joined;
}

static void leave_file(Joined *joined) {
  if (!joined->source) return;
  munmap(joined->source, sizeof(Source));
  close(joined->fd);
  joined->source = NULL;
}

/* Calls `take` for each source whose sender lives, until it answers true: that one stays joined. */
static Joined find_source(bool (*take)(const Source *, void *), void *about) {
  char folder[FOLDER], path[PATH_MAX];
  folder_of_library(folder);
  DIR *files = opendir(folder);
  for (struct dirent *file; files && (file = readdir(files));) {
    if (!strstr(file->d_name, ".source")) continue;
    snprintf(path, sizeof path, "%s/%s", folder, file->d_name);
    Joined joined = join_file(path, 0);
    if (!joined.source) continue;
    if (is_alive(joined.source->sender) && take(joined.source, about)) {
      closedir(files);
      return joined;
    }
    leave_file(&joined);
  }
  if (files) closedir(files);
  return (Joined){0};
}

bool NDIlib_initialize(void) {
#ifdef WILL_NOT_START
  return false;
#else
  return true;
#endif
}

bool NDIlib_is_supported_CPU(void) {
#ifdef OLD_CPU
  return false;
#else
  return true;
#endif
}

const char *NDIlib_version(void) { return "NDI STAND-IN LINUX 12:00:00 Jan 3 2027 6.1.1"; }

void NDIlib_destroy(void) {
  if (open_instances > 0) fail("destroyed while something was still open");
}

void *NDIlib_send_create(const NDIlib_send_create_t *wanted) {
  if (strcmp(wanted->p_ndi_name, "refused") == 0) return NULL;
  static int made = 0;
  Sender *sender = calloc(1, sizeof(Sender));
  char folder[FOLDER], new_file[PATH_MAX];
  folder_of_library(folder);
  snprintf(sender->path, sizeof sender->path, "%s/%d-%d.source", folder, getpid(), ++made);
  snprintf(new_file, sizeof new_file, "%s/%d-%d.new", folder, getpid(), made);
  sender->joined = join_file(new_file, O_CREAT);
  Source *source = sender->joined.source;
  snprintf(source->name, sizeof source->name, "BOOTH (%.200s)", wanted->p_ndi_name);
  source->sender = getpid();
  /* Nobody finds one that is only half there. */
  rename(new_file, sender->path);
  open_instances++;
  return sender;
}

static void let_go(Sender *sender) {
  if (sender->reading && memcmp(sender->reading, sender->joined.source->data, sender->bytes) != 0) fail("a frame changed while it was being read");
  sender->reading = NULL;
}

void NDIlib_send_send_video_async_v2(void *instance, const NDIlib_video_frame_v2_t *frame) {
  Sender *sender = instance;
  Source *source = sender->joined.source;
  let_go(sender);
  if (!frame) return;
  size_t bytes = (size_t)frame->line_stride_in_bytes * frame->yres;
  if (bytes > MOST_BYTES) fail("a frame is too large");
  flock(sender->joined.fd, LOCK_EX);
  memcpy(source->data, frame->p_data, bytes);
  source->frame = *frame;
  source->number++;
  flock(sender->joined.fd, LOCK_UN);
  sender->reading = frame->p_data;
  sender->bytes = bytes;
}

int NDIlib_send_get_no_connections(void *instance, uint32_t timeout) {
  (void)timeout;
  const Source *source = ((Sender *)instance)->joined.source;
  int count = 0;
  for (int i = 0; i < MOST_RECEIVERS; i++) count += is_alive(source->receivers[i]);
  return count;
}

void NDIlib_send_destroy(void *instance) {
  Sender *sender = instance;
  let_go(sender);
  sender->joined.source->sender = 0;
  unlink(sender->path);
  leave_file(&sender->joined);
  free(sender);
  open_instances--;
}

void *NDIlib_find_create_v2(const NDIlib_find_create_t *wanted) {
  if (!wanted->show_local_sources) return NULL;
  open_instances++;
  return calloc(1, sizeof(Finder));
}

static bool list_source(const Source *source, void *about) {
  Finder *finder = about;
  if (finder->count == MOST_SOURCES) return true;
  char *name = finder->names[finder->count];
  memcpy(name, source->name, sizeof source->name);
  finder->sources[finder->count++] = (NDIlib_source_t){.p_ndi_name = name};
  return false;
}

const NDIlib_source_t *NDIlib_find_get_current_sources(void *instance, uint32_t *count) {
  Finder *finder = instance;
  finder->count = 0;
  Joined last = find_source(list_source, finder);
  leave_file(&last);
  *count = finder->count;
  return finder->count ? finder->sources : NULL;
}

bool NDIlib_find_wait_for_sources(void *instance, uint32_t timeout) {
  uint32_t before = ((Finder *)instance)->count, now = before;
  for (uint32_t waited = 0; now == before && waited < timeout; waited++) {
    wait_a_moment();
    NDIlib_find_get_current_sources(instance, &now);
  }
  return now != before;
}

void NDIlib_find_destroy(void *instance) {
  free(instance);
  open_instances--;
}

void *NDIlib_recv_create_v3(const NDIlib_recv_create_v3_t *wanted) {
  const char *name = wanted->source_to_connect_to.p_ndi_name;
  if (wanted->color_format != 0 || wanted->bandwidth != 100 || wanted->allow_video_fields || strcmp(name, "refused") == 0) return NULL;
  Receiver *receiver = calloc(1, sizeof(Receiver));
  snprintf(receiver->name, sizeof receiver->name, "%s", name);
  open_instances++;
  return receiver;
}

static bool has_name(const Source *source, void *name) { return strcmp(source->name, name) == 0; }

static void leave_source(Receiver *receiver) {
  if (receiver->joined.source) receiver->joined.source->receivers[receiver->place] = 0;
  leave_file(&receiver->joined);
}

/* True when it has just found its source. */
static bool look_for_source(Receiver *receiver) {
  if (receiver->joined.source && !is_alive(receiver->joined.source->sender)) leave_source(receiver);
  if (receiver->joined.source) return false;
  receiver->joined = find_source(has_name, receiver->name);
  Source *source = receiver->joined.source;
  if (!source) return false;
  receiver->number = 0;
  receiver->place = 0;
  while (receiver->place < MOST_RECEIVERS - 1 && is_alive(source->receivers[receiver->place])) receiver->place++;
  source->receivers[receiver->place] = getpid();
  return true;
}

static int capture(Receiver *receiver, NDIlib_video_frame_v2_t *frame) {
  if (look_for_source(receiver)) return NO_PICTURE;
  Source *source = receiver->joined.source;
  if (!source || source->number == receiver->number) return NOTHING;
  flock(receiver->joined.fd, LOCK_SH);
  *frame = source->frame;
  size_t bytes = (size_t)frame->line_stride_in_bytes * frame->yres;
  receiver->lent = frame->p_data = malloc(bytes);
  memcpy(frame->p_data, source->data, bytes);
  receiver->number = source->number;
  flock(receiver->joined.fd, LOCK_UN);
  frame->timestamp = INT64_MAX;
  return VIDEO;
}

int NDIlib_recv_capture_v2(void *instance, NDIlib_video_frame_v2_t *video, void *audio, void *metadata, uint32_t timeout) {
  if (audio || metadata) fail("only pictures are expected to be asked for");
  Receiver *receiver = instance;
  if (receiver->lent) fail("the frame before was not given back");
  int kind = capture(receiver, video);
  for (uint32_t waited = 0; kind == NOTHING && waited < timeout; waited++) {
    wait_a_moment();
    kind = capture(receiver, video);
  }
  return kind;
}

void NDIlib_recv_free_video_v2(void *instance, const NDIlib_video_frame_v2_t *frame) {
  Receiver *receiver = instance;
  if (!receiver->lent || frame->p_data != receiver->lent) fail("a frame was given back that was not handed out");
  free(receiver->lent);
  receiver->lent = NULL;
}

int NDIlib_recv_get_no_connections(void *instance) {
  const Source *source = ((Receiver *)instance)->joined.source;
  return source && is_alive(source->sender);
}

void NDIlib_recv_destroy(void *instance) {
  Receiver *receiver = instance;
  if (receiver->lent) fail("a frame was not given back");
  leave_source(receiver);
  free(receiver);
  open_instances--;
}
