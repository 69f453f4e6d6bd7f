#if defined(__SANITIZE_ADDRESS__)

#include "Started.h"
#include "progress/LPlayerUtils.h"

// The sanitizer's own, whose header g++ leaves out.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*allocated)(const volatile void*, std::size_t),
                                                         void (*freed)(const volatile void*));

namespace {
int allocations = 0;
bool counting = false;
} // namespace

TEST_F(Started, AFrameInWhichNothingHappensAllocatesNothing) {
    static const int installed = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, std::size_t) { allocations += counting; }, [](const volatile void*) {});
    ASSERT_GT(installed, 0);
    LPlayerUtils::Save("HasShowUserPolicy", 1);
    finishLoading();
    run(5);

    allocations = 0;
    counting = true;
    frames(50);
    counting = false;
    EXPECT_EQ(allocations, 0) << "the title stands still, with its animators, tweens and music";
}

#endif
