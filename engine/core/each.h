#pragma once
// EACH(DO, with, a, b, c) writes DO(with, a) DO(with, b) DO(with, c). Up to 340 names.
#define EACH(DO, with, ...) __VA_OPT__(EACH_0(EACH_STEP(DO, with, __VA_ARGS__)))
#define EACH_0(...) EACH_1(EACH_1(EACH_1(EACH_1(__VA_ARGS__))))
#define EACH_1(...) EACH_2(EACH_2(EACH_2(EACH_2(__VA_ARGS__))))
#define EACH_2(...) EACH_3(EACH_3(EACH_3(EACH_3(__VA_ARGS__))))
#define EACH_3(...) EACH_4(EACH_4(EACH_4(EACH_4(__VA_ARGS__))))
#define EACH_4(...) __VA_ARGS__
#define EACH_PARENS ()
#define EACH_STEP(DO, with, first, ...) DO(with, first) __VA_OPT__(EACH_AGAIN EACH_PARENS (DO, with, __VA_ARGS__))
#define EACH_AGAIN() EACH_STEP
