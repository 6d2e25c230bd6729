# The steps of a walk through the real window, on a virtual screen with software OpenGL and no sound card.
# The game lists what it shows in a file (--see-file), so steps name a text or a node and wait until it is there.

GAME=src/Solmira.Desktop/bin/Release/net10.0/Solmira.Desktop
PATIENCE=60

scratch=$(mktemp -d)
data=$scratch/data
sight=$scratch/sight.txt
game='' xvfb=''

# Where there is none, Wayland's library says so among the game's own words.
export XDG_RUNTIME_DIR=$scratch
trap 'kill $game $xvfb 2>/dev/null || true; wait; rm -rf "$scratch"' EXIT

fail() {
  echo "The walk failed: $*" >&2
  grep -v /Renderers/ "$sight" >&2 || true
  tail -n 60 "$data/game.log" "$scratch/output.txt" >&2 || true
  exit 1
}

# retry WHAT COMMAND...: until the command succeeds.
retry() {
  local what=$1 deadline=$((SECONDS + PATIENCE))
  shift
  until "$@"; do
    [[ -z $game ]] || kill -0 "$game" 2>/dev/null || fail "the game ended before $what"
    ((SECONDS < deadline)) || fail "$PATIENCE s passed before $what"
    sleep 0.05
  done
}

start_screen() {
  Xvfb -displayfd 3 -screen 0 1600x900x24 -fbdir "$scratch" -noreset 3>"$scratch/display" 2>/dev/null &
  xvfb=$!
  retry "the virtual screen opened" test -s "$scratch/display"
  DISPLAY=:$(<"$scratch/display")
  export DISPLAY LIBGL_ALWAYS_SOFTWARE=1
}

start_game() {
  rm -f "$sight"
  "$GAME" --data-dir "$data" --see-file "$sight" --seed 1 --size 1280x720 "$@" >"$scratch/output.txt" 2>&1 &
  game=$!
  retry "the first frame" test -s "$sight"
  window=$(xdotool search --name '^Solmira$') || fail "there is no window titled Solmira"
  xdotool windowfocus "$window"
}

stop_game() {
  kill "$game"
  wait "$game" || fail "the game ended with status $?"
  game=''
}

# Ends the game in order, and fails if it logged an error.
quit_game() {
  stop_game
  ! grep -q ' Error: ' "$data/game.log" || fail "the game logged an error"
}

# refuses WORDS COMMAND...: the command must fail with one line that holds the words.
refuses() {
  local words=$1 answer
  shift
  if answer=$(timeout "$PATIENCE" "$@" 2>&1); then fail "$* did not fail"; fi
  [[ $answer == *"$words"* && $answer != *$'\n'* ]] || fail "$* answered: $answer"
}

# Prints "x y" of the first thing with that whole text or node name whose state matches a pattern.
place_of() {
  awk -v state="^($1)$" -v text="\"$2\" [" -v child="/$2]" -v root="[$2]" \
    '$1 ~ state && (index($0, text) || index($0, child) || index($0, root)) { sub(",", " ", $2); print $2; found = 1; exit }
     END { exit !found }' "$sight"
}

is_shown() { place_of 'tappable|plain|locked' "$1" >/dev/null; }
is_gone() { ! place_of '.*' "$1" >/dev/null; }
is_newer_than() { [[ $(head -n 1 "$sight") != "$1" ]]; }
next_look() { retry "another frame" is_newer_than "$(head -n 1 "$sight")"; }

# Sets $place once the target can be tapped and has stopped moving.
is_at_rest() {
  local before x y
  before=$(place_of tappable "$1") && next_look && place=$(place_of tappable "$1") || return 1
  read -r x y <<<"$place"
  (((x - ${before% *}) ** 2 + (y - ${before#* }) ** 2 < 100))
}

# A figure's middle lies straight above that of its cell.
stands_on() {
  local figure cell
  figure=$(place_of '.*' "$1") && cell=$(place_of '.*' "$2") && (((${figure% *} - ${cell% *}) ** 2 < 400))
}

await_on() { retry "\"$1\" stood on \"$2\"" stands_on "$1" "$2"; }
await() { retry "\"$1\" showed" is_shown "$1"; }
await_gone() { retry "\"$1\" went away" is_gone "$1"; }
await_scene() { retry "the scene $1 began" grep -q "^frame .* of $1$" "$sight"; }
await_loaded() { await_scene SampleGame && await_gone LoadingText; }
enter_resort() { click Resort && await_scene Game && await_gone LoadingText; }
move_to() { xdotool mousemove --window "$window" $1; }
press() { xdotool key "$1"; }

point_at() {
  retry "\"$1\" could be reached" is_at_rest "$1"
  move_to "$place"
}

click() {
  point_at "$1"
  xdotool click 1
}

drag() {
  point_at "$1"
  xdotool mousedown 1 mousemove_relative 0 20
  retry "\"$2\" showed" place_of '.*' "$2" >"$scratch/place"
  move_to "$(<"$scratch/place")"
  next_look
  xdotool mouseup 1
}

# Prints "x y" of each building of a model that is in view.
places_of_building() { grep -F "[$1/Renderers/" "$sight" | awk '{ sub(",", " ", $2); print $2 }'; }

# Prints "x y" half-way between two buildings that stand only once.
place_between() {
  local one other
  one=$(places_of_building "$1") && other=$(places_of_building "$2") || fail "$1 or $2 is not in view"
  echo "$(((${one% *} + ${other% *}) / 2)) $(((${one#* } + ${other#* }) / 2))"
}

is_building_near() {
  places_of_building "$1" |
    awk -v x="${2% *}" -v y="${2#* }" '($1 - x) ^ 2 + ($2 - y) ^ 2 < 80 ^ 2 { found = 1 } END { exit !found }'
}

await_building() { retry "the $1 stood near $2" is_building_near "$1" "$2"; }

# The game has had a frame with the input so far. The first look may have been under way already.
settle() { next_look && next_look; }

# camera x|y|size
camera() { awk -v part="$1" '$1 == "camera" { print part == "x" ? $2 : part == "y" ? $3 : $4 }' "$sight"; }
is_camera() { awk -v now="$(camera "$1")" -v before="$3" "BEGIN { exit !(now $2 before) }"; }

# moves_camera x|y|size '<'|'>' COMMAND...
moves_camera() {
  local part=$1 way=$2 before
  shift 2
  retry "the camera came to rest" is_camera_still
  before=$(camera "$part")
  "$@"
  retry "\"$*\" made the camera's $part $way $before" is_camera "$part" "$way" "$before"
}

is_camera_still() {
  local before
  before=$(grep '^camera' "$sight") && settle && grep -qxF "$before" "$sight"
}

# sweep BUTTON FROM TO
sweep() {
  move_to "$2" && settle
  xdotool mousedown "$1" && settle
  move_to "$3" && settle
  xdotool mouseup "$1"
}

# A window that only clears itself shows a handful of colours.
has_picture() { (($(od -An -v -tx4 -w4 "$scratch/Xvfb_screen0" | sort -u | wc -l) > 2000)); }
await_picture() { retry "the window showed a picture" has_picture; }
