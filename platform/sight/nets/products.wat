;; The innermost loop of all nets, four channels at a time.
;; Compile it after a change: npx wat2wasm products.wat -o products.wasm (from the package wabt)
(module
  (memory (export "memory") 1)
  ;; Adds to `pixels` groups of `size` bytes at `to` the products of `run` bytes at `from` with the weights. Both move on
  ;; from pixel to pixel, `from` by `step` bytes. `size` is a multiple of 16.
  (func (export "add")
    (param $from i32) (param $step i32) (param $run i32) (param $weights i32)
    (param $to i32) (param $size i32) (param $pixels i32)
    (local $end i32) (local $at i32) (local $weight i32) (local $first i32) (local $done i32)
    (local $value v128) (local $a v128) (local $b v128) (local $c v128) (local $d v128)
    (loop $pixel
      (local.set $end (i32.add (local.get $from) (local.get $run)))
      (local.set $first (local.get $weights))
      (local.set $done (i32.const 0))
      (block $narrow
        (loop $wide
          (br_if $narrow (i32.gt_u (i32.add (local.get $done) (i32.const 64)) (local.get $size)))
          (local.set $a (v128.load (local.get $to)))
          (local.set $b (v128.load offset=16 (local.get $to)))
          (local.set $c (v128.load offset=32 (local.get $to)))
          (local.set $d (v128.load offset=48 (local.get $to)))
          (local.set $at (local.get $from))
          (local.set $weight (local.get $first))
          (loop $channel
            (local.set $value (v128.load32_splat (local.get $at)))
            (local.set $a (f32x4.add (local.get $a) (f32x4.mul (local.get $value) (v128.load (local.get $weight)))))
            (local.set $b (f32x4.add (local.get $b) (f32x4.mul (local.get $value) (v128.load offset=16 (local.get $weight)))))
            (local.set $c (f32x4.add (local.get $c) (f32x4.mul (local.get $value) (v128.load offset=32 (local.get $weight)))))
            (local.set $d (f32x4.add (local.get $d) (f32x4.mul (local.get $value) (v128.load offset=48 (local.get $weight)))))
            (local.set $weight (i32.add (local.get $weight) (local.get $size)))
            (br_if $channel
              (i32.lt_u (local.tee $at (i32.add (local.get $at) (i32.const 4))) (local.get $end))))
          (v128.store (local.get $to) (local.get $a))
          (v128.store offset=16 (local.get $to) (local.get $b))
          (v128.store offset=32 (local.get $to) (local.get $c))
          (v128.store offset=48 (local.get $to) (local.get $d))
          (local.set $to (i32.add (local.get $to) (i32.const 64)))
          (local.set $first (i32.add (local.get $first) (i32.const 64)))
          (local.set $done (i32.add (local.get $done) (i32.const 64)))
          (br $wide)))
      (block $ready
        (loop $rest
          (br_if $ready (i32.ge_u (local.get $done) (local.get $size)))
          (local.set $a (v128.load (local.get $to)))
          (local.set $at (local.get $from))
          (local.set $weight (local.get $first))
          (loop $channel
            (local.set $a
              (f32x4.add (local.get $a)
                (f32x4.mul (v128.load32_splat (local.get $at)) (v128.load (local.get $weight)))))
            (local.set $weight (i32.add (local.get $weight) (local.get $size)))
            (br_if $channel
              (i32.lt_u (local.tee $at (i32.add (local.get $at) (i32.const 4))) (local.get $end))))
          (v128.store (local.get $to) (local.get $a))
          (local.set $to (i32.add (local.get $to) (i32.const 16)))
          (local.set $first (i32.add (local.get $first) (i32.const 16)))
          (local.set $done (i32.add (local.get $done) (i32.const 16)))
          (br $rest)))
      (local.set $from (i32.add (local.get $from) (local.get $step)))
      (br_if $pixel (local.tee $pixels (i32.sub (local.get $pixels) (i32.const 1))))))
  ;; The same where every value has a weight of its own, and belongs to one sum alone.
  (func (export "addEach")
    (param $from i32) (param $step i32) (param $weights i32) (param $to i32) (param $size i32) (param $pixels i32)
    (local $done i32)
    (loop $pixel
      (local.set $done (i32.const 0))
      (loop $channel
        (v128.store (local.get $to)
          (f32x4.add (v128.load (local.get $to))
            (f32x4.mul
              (v128.load (i32.add (local.get $from) (local.get $done)))
              (v128.load (i32.add (local.get $weights) (local.get $done))))))
        (local.set $to (i32.add (local.get $to) (i32.const 16)))
        (br_if $channel
          (i32.lt_u (local.tee $done (i32.add (local.get $done) (i32.const 16))) (local.get $size))))
      (local.set $from (i32.add (local.get $from) (local.get $step)))
      (br_if $pixel (local.tee $pixels (i32.sub (local.get $pixels) (i32.const 1)))))))
