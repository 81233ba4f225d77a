# The suites of the longest tests, the longest first: ctest begins with them, so that none is left to run alone at the
# end. How long all others take it has measured itself, once it has run them. They also may take longest, since other work
# may keep the machine busy.
set(longest SeasonsDays Wandering EveryHour SeenLeagueMatch Chases PartOfScenes KilledGame Contests MovingHouse Saves)

set(cost 1000)
foreach(suite IN LISTS longest)
  set(tests ${game_tests_TESTS})   # empty where they aren't built
  list(FILTER tests INCLUDE REGEX "^${suite}\\.")
  if(game_tests_TESTS AND NOT tests)
    message(SEND_ERROR "There are no tests called ${suite}.*")
  endif()
  set_tests_properties(${tests} PROPERTIES COST ${cost} TIMEOUT 1800)
  math(EXPR cost "${cost} - 1")
endforeach()
