-- Which keys press the buttons of a match, by kind of gamepad. The keyboard counts as an ordinary one.
-- 1 to 5: the keys of a button, as numbers; 6 and 7: the axes of the stick, by their names in Input.cs.
-- A script may change what stands in the table at any moment; the table itself has to stay, because the client keeps it.
-- Whatever key stands here no longer opens a quick message: those have Q, E, R and F.
gtJoycfg = {
    tNomal = {
        { 106, 32, 350 },   -- J, space bar, A: shoot, block, rebound
        { 107, 351 },       -- K, B: pass, steal, call for the ball
        { 108, 352 },       -- L, X: dribble past, defend, screen, run for a loose ball
        { 117, 353 },       -- U, Y: cut in, switch to a team-mate
        { 105, 360 },       -- I, right shoulder: the player's special move
        { "Horizontal" },
        { "Vertical" },
    },
}
